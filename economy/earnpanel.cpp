#include "economy/earnpanel.h"

EarnPanel::EarnPanel(Machine& machine, Clip& layer, MenuSounds& sounds, Economy& economy, Videos& videos)
    : machine_(machine), layer_(layer), sounds_(sounds), economy_(economy), videos_(videos) {
    economy.balanceChanged.add([this] { showBalance(); });
}

void EarnPanel::open(Over what, const QString& videoPlace) {
    videoPlace_ = videoPlace;
    sounds_.panelSoundFun();
    if (what == Over::level) silence_ = machine_.mixer.hold();
    layer_.clear();
    Clip& panel = layer_.add(machine_.library.create("earncoin_mc"));
    panel["none"].hide();
    panel["mcWatchVideo"].on(Touch::press, "watch", [this] { watch(); });
    panel["btnClose"].on(Touch::press, "close", [this] {
        sounds_.ClickSound();
        close();
        if (closed) closed();
    });
    showBalance();
}

void EarnPanel::close() {
    if (layer_.children().empty()) return;
    videos_.forget();
    layer_.clear();
    silence_.reset();
}

void EarnPanel::showBalance() {
    if (Clip* number = layer_.find("earncoin_mc.TtxtCoins1"))
        number->setText(QString::number(economy_.balance()));
}

void EarnPanel::watch() {
    constexpr int pays = 10, pressed = 200;
    sounds_.ClickSound();
    Clip& panel = layer_["earncoin_mc"];
    panel["none"].hide();
    panel["pros1"].goTo(2);
    panel["q11"].goTo(2);
    panel.after(pressed, [&panel] { panel["q11"].goTo(1); });
    const auto answered = [&panel](bool comes) {
        panel["pros1"].goTo(1);
        panel["none"].show(!comes);
    };
    videos_.watch({pays, videoPlace_, answered, earned});
}
