#pragma once
#include "engine/caselevel.h"
#include "platform/stage.h"

/// A stand-in for the application that grants every request, so that a test can play a case on the stage.
class TestHost : public LevelHost {
public:
    Library& library() override { return library_; }
    Mixer& mixer() override { return mixer_; }
    Clip& stage() override { return root(); }
    Clip& root() { return stage_.root(); }

    bool effctsound() const override { return audible; }
    bool bgsoundon() const override { return audible; }
    bool voicesound() const override { return audible; }

    Object record(int) override { return record_; }
    void storeData1(const Object& record) override { record_ = record; }
    void recordChanged() override { ++changes; }

    ClipPointer getClass(const Name& name) override {
        const ClipPointer element = library_.create(name);
        if (name.text() == "setting_mc")
            (*element)["cbtn"].on(Touch::press, "close", [clip = element.get()] { clip->hide(); });
        return element;
    }
    void eneryadded() override {}
    void askToStartOver(Clip&, Granted answer) override { answer(true); }

    int totalHintCount() const override { return 100; }
    void deductHintPuzzleCoins(Granted granted, int) override { granted(true); }
    void deductnewHintPuzzleCoins(Granted granted) override { granted(true); }
    void deductSkipPuzzleCoins(Granted granted, int) override { ++skips, granted(true); }
    void showPrices(Clip&, int) override {}
    void achievementrewards1() override { rewarded = true; }

    void shared_object(int, Clip&) override {
        completed = true;
        points = record_["procount"].toInt();
    }

    void kill() { record_ = record_.copy(); }  ///< what the killed level still writes is lost

    Clock clock;
    bool audible = false;  ///< switches all sounds on
    int changes = 0;
    int skips = 0;  ///< puzzles that the player paid to skip
    bool completed = false;
    bool rewarded = false;  ///< the case has given the reward for its achievement
    int points = 0;         ///< on the progress meter, at the end of the case

private:
    Library library_{clock};
    Mixer mixer_{clock, Mixer::Output::none};
    Stage stage_{library_};
    Object record_;

public:
    Stage& canvas() { return stage_; }
};
