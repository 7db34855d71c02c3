#pragma once
#include "economy/paidhelp.h"
#include "platform/library.h"
#include "records/configuration.h"
#include "ui/menusounds.h"

/// The pop-up that names the price of a help and asks whether the player wants it. Its faces:
///
/// | face  | says |
/// |-------|------|
/// | price | what the help costs |
/// | poor  | too few coins: get some, or watch a video here |
/// | earn  | too few coins: get some |
/// | alone | too few coins, and no way to earn any |
/// | yours | the video is paid for, or free |
class SpendPopup {
public:
    SpendPopup(Library& library, Clip& timeline, MenuSounds& sounds, Configuration& configuration)
        : library_(library), timeline_(timeline), sounds_(sounds), configuration_(configuration) {}

    void show(const Offer& offer, const Name& face, int price, int balance);
    void hide();

    void awaitVideo();
    void videoAnswered(bool comes);

    // Called when the player presses a button
    Action confirmed;
    Action wantsCoins;
    Action watches;  ///< the player wants to watch a video for coins, in this pop-up
    Action refused;

private:
    Clip& body() const { return timeline_[offer_->layer][offer_->popup][offer_->body]; }
    void heedBox();

    Library& library_;
    Clip& timeline_;
    MenuSounds& sounds_;
    Configuration& configuration_;
    const Offer* offer_ = nullptr;  ///< what the open pop-up offers; null if none is open
};
