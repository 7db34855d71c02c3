#pragma once
#include "platform/storage.h"
#include "records/saved.h"

/// The main configuration: one flat object with all that outlasts the game, in one file. After every change
/// the whole file is written, so that the game may be killed at any moment. A damaged one is put aside.
///
///     if (configuration[saved::effctsound]) ...
///     configuration.set(saved::ssst, 3);
///     configuration.MainStorage();
class Configuration {
public:
    explicit Configuration(const Storage& storage) : storage_(storage) {}

    void load();

    bool operator[](const Saved<bool>& key) const;
    int operator[](const Saved<int>& key) const;
    double operator[](const Saved<double>& key) const;
    QString operator[](const Saved<QString>& key) const;
    List operator[](const Saved<List>& key) const;  ///< after changing it, set it again
    Object object(const QString& key) const { return fields_[key].toObject(); }

    template <class Type>
    void set(const Saved<Type>& key, const std::type_identity_t<Type>& value) {
        set(QString(key.key), value);
    }
    void set(const QString& key, const Value& value);
    void setElement(const Saved<List>& key, int level, const Value& value);
    void addOnce(const Saved<List>& key, const Value& entry);

    QString language() const;  ///< one of the 26, whatever the file says

    /// What holds for completed levels: `Game`, `Rew` and `SGame` followed by the number.
    Object completed() { return fields_.object("completed"); }
    bool isCompleted(int level) const;

    void storeSwitches();  ///< also when nobody ever touched them: a copy of the game brings them along
    bool MainStorage();    ///< writes the file, if it can

    /// All of it, for an online service to keep.
    const Object& contents() const { return sharedobj3_; }

    /// Takes such a copy, also into the file. While the game still starts, the device keeps its own language
    /// and sounds.
    enum class Settings { ofCopy, ofDevice };
    void restore(const Object& copy, Settings settings);

private:
    void retriveDatas1(Settings settings);  ///< from the saved object into this run
    void openPlayedLevels();
    void gatherOffers();
    Value field(const char* key) const { return fields_[QString(key)]; }

    const Storage& storage_;
    Object sharedobj3_;  ///< as the file holds it
    Object fields_;      ///< what counts in this run; shares its lists and objects with the other
};
