#pragma once
#include "engine/play.h"

/// The level that a case's module creates. All cases share this class, and each passes its own tables. It
/// shows the pages before and after the play, and keeps the record.
///
///     extern "C" Level* createLevel() { return new CaseLevel(theOnlyLampPost()); }
class CaseLevel : public Level {
public:
    explicit CaseLevel(Case table) : table_(std::move(table)) {}
    ~CaseLevel() override;

    void getAccess(LevelHost& host, int number) override;
    Clip& gameMc() override { return *scene_; }

    void begin() override;
    void resets() override;
    void clear() override;
    Object record() const override { return state_->record(); }
    int timeCount() const override { return (*state_)[::timeCount]; }
    int progress() const override { return play_ ? play_->display.progress() : 0; }
    bool helpIsFree() const override { return play_ && play_->guide.helpIsFree(); }
    int videoID1() const override { return play_ ? play_->display.videoID1() : 0; }

    void removel() override;

    void gamesound() override;
    void updateCoins() override;

    const Case& table() const { return table_; }
    std::optional<QPointF> nextPress() const;  ///< for tests: next press in a puzzle whose answer is for sale
    double musicVolume() const { return play_ ? play_->sounds.musicVolume() : 0; }

    /// The view that is open over the room.
    QString view() const { return play_ ? play_->overlay.label() : QString(); }

private:
    void on(Clip& button, Action action);  ///< for buttons on the pages before the play
    void buildScene();
    void showTitle();
    void showInstructions();
    void play();
    void complete();
    void leaveScene();

    const Case table_;
    LevelHost* host_ = nullptr;
    std::optional<State> state_;
    ClipPointer scene_;
    std::unique_ptr<Play> play_;
};
