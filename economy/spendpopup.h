#pragma once
#include "economy/paidhelp.h"
#include "platform/library.h"
#include "records/configuration.h"
#include "ui/menusounds.h"

/// The pop-up that names the price of a help and asks whether the player wants it. It has a face for each
/// case:
///
/// | face  | says |
/// |-------|------|
/// | price | what it costs |
/// | poor  | the purse is too light: get coins, or watch a video here |
/// | earn  | the same without the video |
/// | alone | the same, and there is no way to earn any |
/// | yours | it is paid for |
class SpendPopup {
public:
    SpendPopup(Library& library, Clip& timeline, MenuSounds& sounds, Configuration& configuration)
        : library_(library), timeline_(timeline), sounds_(sounds), configuration_(configuration) {}

    void show(const Offer& offer, const Name& face, int price, int balance);
    void hide();

    void awaitVideo();
    void videoAnswered(bool comes);

    // What the player presses
    Action confirmed;
    Action wantsCoins;
    Action watches;  ///< a video for coins, here
    Action refused;

private:
    Clip& body() const { return timeline_[offer_->layer][offer_->popup][offer_->body]; }
    void heedBox();

    Library& library_;
    Clip& timeline_;
    MenuSounds& sounds_;
    Configuration& configuration_;
    const Offer* offer_ = nullptr;  ///< of the one that is shown
};
