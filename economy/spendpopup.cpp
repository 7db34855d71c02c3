#include "economy/spendpopup.h"

void SpendPopup::show(const Offer& offer, const Name& face, int price, int balance) {
    hide();
    offer_ = &offer;
    timeline_[offer.layer].add(library_.create(offer.popup));
    Clip& body = this->body();
    body.goTo(face);
    body["sign"].goTo(offer.sign);
    const QString label = face.text();
    body["txt1"].setTextKey(label == "price"   ? offer.question
                            : label == "yours" ? "spend.owned"
                                               : "spend.poor");
    for (const auto& [clip, coins] : {std::pair{"price.txt", price}, {"purse.txt", balance}})
        if (Clip* number = body.find(clip)) number->setText(QString::number(coins));
    if (Clip* line = body.find("none")) line->hide();
    if (Clip* box = body.find("chk_box")) {
        box->show(offer.withoutAsking);
        box->on(Touch::press, "shop", [this, box] {
            sounds_.ClickSound();
            box->goTo(box->frame() == 1 ? 2 : 1);
        });
    }
    const bool tooPoor = label != "price" && label != "yours";
    for (const auto& [button, pressed] : {std::pair{"btnConfirm", tooPoor ? &wantsCoins : &confirmed},
             {"btnConfirm1", &watches}, {"btnClose", &refused}})
        if (Clip* clip = body.find(button)) {
            clip->on(Touch::press, "shop", [this, pressed] {
                sounds_.ClickSound();
                if (pressed == &confirmed) heedBox();
                (*pressed)();
            });
            if (pressed != &refused) clip->ignorePressesBriefly();
        }
}

void SpendPopup::hide() {
    if (offer_) timeline_[std::exchange(offer_, nullptr)->layer].clear();
}

/// "Don't ask me again" counts only together with a yes: a player who ticks it and says no is asked again.
void SpendPopup::heedBox() {
    const Clip* box = body().find("chk_box");
    if (box && box->frame() == 2) configuration_.set(*offer_->withoutAsking, true);
}

void SpendPopup::awaitVideo() {
    body()["none"].hide();
    body()["pros1"].goTo(2);
}

void SpendPopup::videoAnswered(bool comes) {
    body()["pros1"].goTo(1);
    body()["none"].show(!comes);
}
