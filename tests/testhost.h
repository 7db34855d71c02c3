#pragma once
#include "engine/caselevel.h"
#include "platform/stage.h"

/// An application that grants everything, so that a case can be played in a test: with the finger, on the
/// stage.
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
    void deductSkipPuzzleCoins(Granted granted, int) override { granted(true); }
    void showPrices(Clip&, int) override {}
    void achievementrewards1() override { rewarded = true; }

    void shared_object(int, Clip&) override {
        completed = true;
        points = record_["procount"].toInt();
    }

    void kill() { record_ = record_.copy(); }  ///< what a dead level still holds is lost

    Clock clock;
    bool audible = false;  ///< all sounds are on
    int changes = 0;
    bool completed = false;
    bool rewarded = false;  ///< for an achievement
    int points = 0;         ///< of the progress meter, at the end

private:
    Library library_{clock};
    Mixer mixer_{clock, Mixer::Output::none};
    Stage stage_{library_};
    Object record_;

public:
    Stage& canvas() { return stage_; }
};
