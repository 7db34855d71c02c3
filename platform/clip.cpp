#include "platform/clip.h"

#include <QtMath>
#include <algorithm>

#include "platform/figure.h"
#include "platform/library.h"

struct Clip::Property {
    std::optional<double> Look::* wanted;
    double Clip::* value;
};

const Clip::Property Clip::properties[6] = {{&Look::x, &Clip::x_}, {&Look::y, &Clip::y_},
    {&Look::scaleX, &Clip::scaleX_}, {&Look::scaleY, &Clip::scaleY_}, {&Look::rotation, &Clip::rotation_},
    {&Look::alpha, &Clip::alpha_}};

Clip::Clip(Library& library, QString name)
    : Scope(library.clock()), library_(library), name_(std::move(name)), born_(clock().now()) {}

Clip::Clip(Library& library, std::shared_ptr<const Symbol> symbol, QString name)
    : Clip(library, std::move(name)) {
    symbol_ = std::move(symbol);
    fill();
}

Clip::~Clip() {
    for (const ClipPointer& child : children_) child->parent_ = nullptr;
}

ClipPointer Clip::make(
    Library& library, const Part& part, const std::shared_ptr<const Symbol>& around, int frame) {
    const auto clip = std::make_shared<Clip>(library, part.name);
    clip->part_ = &part;
    clip->around_ = around;
    clip->input_ = part.touchable ? Input::all : Input::none;
    clip->symbol_ = part.inside;
    if (part.kind == Part::instance && library.hasSymbol(part.id))
        clip->symbol_ = library.symbol(part.id, part.tones);
    else if (part.kind == Part::instance)
        MissingNames::report(
            around->artwork->file + ':' + QString::number(part.line) + ": no picture " + part.id);
    clip->standAsDrawn();
    if (clip->symbol_ && clip->symbol_->follows) clip->frame_ = frame;
    clip->fill();
    return clip;
}

QTransform Clip::transformAsDrawn() const {
    if (!part_) return {};
    if (part_->kind != Part::instance || part_->box.isEmpty() || !symbol_) return part_->transform;
    const QRectF& view = symbol_->viewBox;
    return QTransform::fromTranslate(-view.x(), -view.y()) *
           QTransform::fromScale(part_->box.width() / view.width(), part_->box.height() / view.height()) *
           QTransform::fromTranslate(part_->box.x(), part_->box.y()) * part_->transform;
}

/// Splits the transform as drawn into values that code can change one by one.
void Clip::standAsDrawn() {
    const QTransform transform = transformAsDrawn();
    alpha_ = part_->alpha;
    x_ = transform.dx();
    y_ = transform.dy();
    scaleX_ = std::hypot(transform.m11(), transform.m12());
    const double c = scaleX_ > 0 ? transform.m11() / scaleX_ : 1;
    const double s = scaleX_ > 0 ? transform.m12() / scaleX_ : 0;
    rotation_ = qRadiansToDegrees(std::atan2(s, c));
    scaleY_ = transform.m22() * c - transform.m21() * s;
    shear_ = scaleX_ > 0 ? (transform.m21() * c + transform.m22() * s) / scaleX_ : 0;
}

// ---------------------------------------------------------------- finding

Clip& Clip::operator[](const Name& path) {
    if (Clip* found = find(path)) return *found;
    if (exists()) MissingNames::report(path, "clip \"" + path.text() + "\" in \"" + this->path() + '"');
    return library_.nowhere();
}

Clip* Clip::find(const QString& path) {
    Clip* at = this;
    for (const QString& step : path.split('.')) {
        at = at->childNamed(step);
        if (!at) return nullptr;
    }
    return at;
}

/// An unnamed clip is skipped: its children count as its parent's.
Clip* Clip::childNamed(const QString& name) const {
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        if ((*child)->name_ == name) return child->get();
        if (!(*child)->name_.isEmpty()) continue;
        if (Clip* found = (*child)->childNamed(name)) return found;
    }
    return nullptr;
}

Clip* Clip::findWithin(const QString& name) {
    if (Clip* direct = childNamed(name)) return direct;
    for (const ClipPointer& child : children_)
        if (Clip* found = child->findWithin(name)) return found;
    return nullptr;
}

bool Clip::exists() const { return this != &library_.nowhere(); }

QString Clip::path() const {
    QStringList names;
    for (const Clip* at = this; at; at = at->parent_)
        if (!at->name_.isEmpty()) names.prepend(at->name_);
    return names.join('.');
}

bool Clip::isInside(const Clip& other) const {
    for (const Clip* at = this; at; at = at->parent_)
        if (at == &other) return true;
    return false;
}

// ---------------------------------------------------------------- frames

int Clip::frames() const { return symbol_ ? symbol_->frames : 1; }

QString Clip::label() const { return symbol_ ? symbol_->labelAt(frame_) : QString(); }

bool Clip::hasLabel(const QString& label) const { return symbol_ && symbol_->frameOf(label) > 0; }

int Clip::frameNamed(const Name& label) const {
    const int frame = symbol_ ? symbol_->frameOf(label) : 0;
    if (!frame && exists())
        MissingNames::report(label, "label \"" + label.text() + "\" in \"" + path() + '"');
    return frame;
}

void Clip::goTo(const Name& label) {
    if (const int frame = frameNamed(label)) goTo(frame);
}

void Clip::goTo(int frame) {
    stop();
    frame = std::clamp(frame, 1, frames());
    if (frame != frame_) arrive(frame);
}

void Clip::playFrom(const Name& label) {
    if (const int frame = frameNamed(label)) playFrom(frame);
}

void Clip::playFrom(int frame) {
    play();
    frame = std::clamp(frame, 1, frames());
    if (frame != frame_) arrive(frame);
}

void Clip::play(Ends ends) {
    if (!playing_) playing_ = everyFrame([this] { nextFrame(); }, ends);
}

void Clip::stop() {
    if (playing_) cancel(std::exchange(playing_, 0));
}

void Clip::nextFrame() {
    if (frame_ < frames())
        arrive(frame_ + 1);
    else
        stop();
}

void Clip::arrive(int frame) {
    const ClipPointer alive = shared_from_this();  // a handler may delete this clip
    frame_ = frame;
    fill();
    for (const auto& [handled, action] : handlers_)
        if (handled == frame) {
            const std::shared_ptr<Action> handler = action;
            (*handler)();
            return;
        }
}

void Clip::onFrame(const Name& label, Action handler) {
    if (const int frame = frameNamed(label)) onFrame(frame, std::move(handler));
}

void Clip::onFrame(int frame, Action handler) {
    if (!exists()) return;
    const auto action = std::make_shared<Action>(std::move(handler));
    std::erase_if(handlers_, [frame](const auto& known) { return known.first == frame; });
    handlers_.push_back({frame, action});
    if (frame == frame_) (*action)();
}

/// Makes the children that belong to this frame, and removes those that don't.
void Clip::fill() {
    changed();
    if (!symbol_) return;
    std::vector<ClipPointer> gone;
    std::erase_if(children_, [&](const ClipPointer& child) {
        const bool leaves = child->around_ == symbol_ && !child->part_->on.contain(frame_);
        if (leaves) gone.push_back(child);
        return leaves;
    });
    for (const ClipPointer& child : gone) child->letGo();

    size_t index = 0;  // a new child is inserted after the previous part's clip, wherever that is now
    for (const Part& part : symbol_->parts) {
        if (!part.on.contain(frame_)) continue;
        const auto known = std::find_if(children_.begin(), children_.end(),
            [&](const ClipPointer& child) { return child->part_ == &part; });
        if (known != children_.end()) {
            index = size_t(known - children_.begin()) + 1;
            Clip& child = **known;
            if (child.symbol_ && child.symbol_->follows && child.frame_ != frame_) {
                child.frame_ = frame_;
                child.fill();
            }
            if (part.figure) part.figure->pose(child, frame_);
            continue;
        }
        const ClipPointer child = make(library_, part, symbol_, frame_);
        child->parent_ = this;
        children_.insert(children_.begin() + std::ptrdiff_t(index++), child);
        if (part.figure) part.figure->pose(*child, frame_);
    }
}

/// Ends the clip, and all clips inside it that belong to the picture. Clips that code has added only lose
/// their parent.
void Clip::letGo() {
    parent_ = nullptr;
    end();
    playing_ = 0;
    listeners_.clear();
    handlers_.clear();
    grip_.reset();
    clear();
}

// ---------------------------------------------------------------- look

void Clip::changed() const { library_.pictureChanged(); }

void Clip::show(bool shown) {
    if (shown_ == shown) return;
    shown_ = shown;
    changed();
}

void Clip::set(const Look& look) {
    for (size_t i = 0; i < std::size(properties); ++i) {
        const auto& wanted = look.*properties[i].wanted;
        if (!wanted) continue;
        this->*properties[i].value = *wanted;
        ruledBy_[i] = 0;
    }
    changed();
}

void Clip::tween(const Look& look, int milliseconds, Action done, QEasingCurve ease) {
    struct Way {
        size_t property;
        double from, to;
    };
    std::vector<Way> ways;
    static int lastTween = 0;
    const int tween = ++lastTween;
    for (size_t i = 0; i < std::size(properties); ++i)
        if (const auto& wanted = look.*properties[i].wanted) {
            ways.push_back({i, this->*properties[i].value, *wanted});
            ruledBy_[i] = tween;  // an older tween of this property continues without effect
        }
    move(
        milliseconds, std::move(ease),
        [this, ways, tween](double part) {
            for (const Way& way : ways)
                if (ruledBy_[way.property] == tween)
                    this->*properties[way.property].value = way.from + (way.to - way.from) * part;
            changed();
            return true;
        },
        std::move(done));
}

void Clip::restore() {
    stop();
    end();
    if (part_) {
        standAsDrawn();
        standInOrder();
    }
    changed();
}

void Clip::glow(const QColor& colour) {
    if (glow_ == colour) return;
    glow_ = colour;
    changed();
}

Look Clip::lookWithin(const QRectF& target) const {
    const QRectF own = box();
    if (own.isEmpty()) return {.x = target.x(), .y = target.y()};
    const double sx = target.width() / own.width(), sy = target.height() / own.height();
    return {.x = target.x() - own.x() * sx, .y = target.y() - own.y() * sy, .scaleX = sx, .scaleY = sy};
}

// ---------------------------------------------------------------- text

void Clip::setText(const QString& text) {
    textKey_.reset();
    if (text_ == text) return;
    text_ = text;
    changed();
}

void Clip::setTextKey(const Name& key) {
    if (!library_.texts().has(key)) MissingNames::report(key, "text \"" + key.text() + '"');
    text_.reset();
    textKey_ = key.text();
    changed();
}

QString Clip::text() const {
    if (text_) return *text_;
    if (textKey_) return library_.texts().get(*textKey_);
    if (!part_ || part_->kind != Part::text) return {};
    return part_->style.key.isEmpty() ? part_->style.first : library_.texts().get(part_->style.key);
}

// ---------------------------------------------------------------- touch

void Clip::on(Touch touch, const QString& listener, Listener handler) {
    if (!exists()) return;
    off(touch, listener);
    listeners_.push_back({touch, listener, std::make_shared<Listener>(std::move(handler))});
}

void Clip::off(Touch touch, const QString& listener) {
    std::erase_if(listeners_,
        [&](const NamedListener& heard) { return heard.touch == touch && heard.name == listener; });
}

bool Clip::hasListener(Touch touch) const {
    return std::any_of(listeners_.begin(), listeners_.end(),
        [touch](const NamedListener& heard) { return heard.touch == touch; });
}

InputLock Clip::lockInput() {
    if (const InputLock shared = lock_.lock()) return shared;
    const auto lock = std::make_shared<const int>();
    lock_ = lock;
    return lock;
}

void Clip::ignorePressesBriefly() {
    constexpr int unheard = 600;  // milliseconds
    after(unheard, [lock = lockInput()] {});
}

void Clip::startDrag(const Finger& finger) { startDrag(finger.at); }

void Clip::startDrag(QPointF at) {
    grip_ = at;
    library_.setDragged(*this);
}

void Clip::stopDrag() {
    grip_.reset();
    library_.endDrag(*this);
}

void Clip::dragTo(QPointF at) {
    if (!grip_ || !parent_) return;
    const QTransform toParent = parent_->transformOnCanvas().inverted();
    const QPointF way = toParent.map(at) - toParent.map(*grip_);
    grip_ = at;
    set({.x = x_ + way.x(), .y = y_ + way.y()});
}

void Clip::callListeners(const Finger& finger) {
    const auto listeners = listeners_;
    for (const NamedListener& heard : listeners) {
        const bool still = std::any_of(listeners_.begin(), listeners_.end(),
            [&](const NamedListener& known) { return known.listener == heard.listener; });
        if (still && heard.touch == finger.touch) (*heard.listener)(finger);
    }
}

// ---------------------------------------------------------------- the tree

Clip& Clip::add(ClipPointer child) {
    Q_ASSERT(child && !isInside(*child));
    child->remove();
    if (!exists()) return *this;  // not *child, which may be deleted at the end of the caller's line
    child->parent_ = this;
    children_.push_back(child);
    changed();
    return *child;
}

void Clip::remove() {
    if (!parent_) return;
    const ClipPointer alive = shared_from_this();
    std::erase(parent_->children_, alive);
    parent_ = nullptr;
    changed();
}

void Clip::clear() {
    for (const ClipPointer& child : std::exchange(children_, {})) {
        if (child->part_)
            child->letGo();
        else
            child->parent_ = nullptr;
    }
    changed();
}

void Clip::toFront() {
    if (!parent_) return;
    const auto self = std::find_if(parent_->children_.begin(), parent_->children_.end(),
        [this](const ClipPointer& child) { return child.get() == this; });
    std::rotate(self, self + 1, parent_->children_.end());
    changed();
}

/// Moves the clip back behind those that the picture draws in front of it.
void Clip::standInOrder() {
    if (!parent_) return;
    auto& all = parent_->children_;
    const auto self = std::find_if(
        all.begin(), all.end(), [this](const ClipPointer& child) { return child.get() == this; });
    const auto above = std::find_if(all.begin(), self,
        [this](const ClipPointer& child) { return child->around_ == around_ && child->part_ > part_; });
    std::rotate(above, self, self + 1);
}

// ---------------------------------------------------------------- geometry

double Clip::progress(const Motion& motion, qint64 now) const {
    if (motion.on.always()) {
        const double time = double(now - born_) / motion.duration;
        return motion.endless ? time - std::floor(time) : std::min(time, 1.0);
    }
    const int first = motion.on.first(), last = motion.on.last(), frame = parent_ ? parent_->frame_ : 1;
    if (frame < first) return -1;
    return frame >= last ? 1 : double(frame - first) / double(last - first);
}

/// Saves battery: slow motions such as smoke are painted rarely, a falling drop often, and sparks not at all
/// while they are invisible. Times are rounded, so that many motions are painted together.
std::optional<qint64> Clip::nextLook() const {
    constexpr int seldom = 200;  // milliseconds
    if (!part_) return {};
    const qint64 now = clock().now();
    std::optional<qint64> next;
    for (const Motion& motion : part_->motions) {
        if (!motion.on.always() || (!motion.endless && now - born_ >= motion.duration)) continue;
        const int often = motion.kind == Motion::opacity ? 100 : 50;
        qint64 time = (now / often + 1) * often;
        while (time < now + seldom && motion.looksAlike(progress(motion, now), progress(motion, time)))
            time += often;
        next = std::min(next.value_or(time), time);
    }
    return next;
}

bool Clip::mirrored() const {
    if (!library_.texts().rightToLeft()) return false;
    const Mirrored own = symbol_ ? symbol_->mirrored : Mirrored::around;
    return own == Mirrored::around ? parent_ && parent_->mirrored() : own == Mirrored::yes;
}

/// Returns a mirror transform if the clip is mirrored and its enclosing clip isn't, or the other way round. A
/// text in a mirrored panel is mirrored back, so that it stays readable.
QTransform Clip::turnedRound() const {
    if (!library_.texts().rightToLeft()) return {};
    const bool around = parent_ && parent_->mirrored(), isText = part_ && part_->kind == Part::text;
    if (isText ? !around : around == mirrored()) return {};
    const double middle = isText ? part_->style.box.center().x() : symbol_ ? symbol_->middle : 0;
    return {-1, 0, 0, 1, 2 * middle, 0};
}

QTransform Clip::transform() const {
    QTransform turned(scaleX_, 0, shear_ * scaleX_, scaleY_, 0, 0);
    if (rotation_ != 0) turned *= QTransform().rotate(rotation_);
    QTransform result =
        turnedRound() * QTransform(turned.m11(), turned.m12(), turned.m21(), turned.m22(), x_, y_);
    if (!part_) return result;
    for (const Motion& motion : part_->motions) {
        const double part = progress(motion, clock().now());
        if (part < 0 || motion.kind == Motion::opacity) continue;
        const std::vector<double> v = motion.at(part);
        QTransform step;
        if (motion.kind == Motion::translate)
            step.translate(v[0], v[1]);
        else if (motion.kind == Motion::scale)
            step.scale(v[0], v[1]);
        else
            step.translate(v[1], v[2]).rotate(v[0]).translate(-v[1], -v[2]);
        result = step * result;
    }
    return result;
}

double Clip::alphaNow() const {
    double result = alpha_;
    if (!part_) return result;
    for (const Motion& motion : part_->motions)
        if (const double part = progress(motion, clock().now()); part >= 0 && motion.kind == Motion::opacity)
            result *= motion.at(part)[0];
    return std::clamp(result, 0.0, 1.0);
}

QTransform Clip::transformOnCanvas() const {
    QTransform result = transform();
    for (const Clip* at = parent_; at; at = at->parent_) result *= at->transform();
    return result;
}

std::optional<QRectF> Clip::visibleRect() const { return part_ ? part_->visibleRect : std::nullopt; }

QRectF Clip::box() const {
    if (part_ && part_->kind == Part::text) return part_->style.box;
    if (part_ && (part_->kind == Part::drawing || part_->kind == Part::area)) return part_->box;
    QRectF result;
    for (const ClipPointer& child : children_)
        if (child->shown_) result |= child->transform().mapRect(child->box());
    if (const auto visibleRect = this->visibleRect()) result &= *visibleRect;
    return result;
}

QRectF Clip::seenOnCanvas() const {
    QRectF seen = boxOnCanvas();
    for (const Clip* around = parent_; around; around = around->parent_)
        if (const auto visibleRect = around->visibleRect())
            seen &= around->transformOnCanvas().mapRect(*visibleRect);
    return seen;
}

QRectF Clip::boxOnCanvas() const { return transformOnCanvas().mapRect(box()); }
