#pragma once
#include "platform/storage.h"
#include "records/saved.h"

/// The main configuration: everything that is kept between runs, as one flat object in one file. After a
/// change, `MainStorage` writes the whole file, so that the game may be killed at any moment. A damaged file
/// is put aside.
///
///     if (configuration[saved::effctsound]) ...
///     configuration.set(saved::ssst, 3);
///     configuration.MainStorage();
class Configuration {
public:
    explicit Configuration(const Storage& storage) : storage_(storage) {}

    void load();
    bool read();  ///< like `load`, but changes no file; false if the file is missing or damaged

    bool operator[](const Saved<bool>& key) const;
    int operator[](const Saved<int>& key) const;
    double operator[](const Saved<double>& key) const;
    QString operator[](const Saved<QString>& key) const;
    List operator[](const Saved<List>& key) const;  ///< after changing the list, set it again
    Object object(const QString& key) const { return fields_[key].toObject(); }

    template <class Type>
    void set(const Saved<Type>& key, const std::type_identity_t<Type>& value) {
        set(QString(key.key), value);
    }
    void set(const QString& key, const Value& value);
    void setElement(const Saved<List>& key, int level, const Value& value);
    void addOnce(const Saved<List>& key, const Value& entry);

    QString language() const;  ///< one of the 26 languages, even if the file names another

    /// Flags of completed levels: `Game3` is set if level 3 was solved or skipped, `SGame3` only if it was
    /// solved. This version doesn't use the third flag, `Rew3`.
    Object completed() { return fields_.object("completed"); }
    bool isCompleted(int level) const;

    void storeSwitches();  ///< stores the music and effect switches even if they have their defaults, so that
                           ///< copies of the game contain them
    bool MainStorage();    ///< writes the file; false if that failed

    /// The whole configuration, for a copy at an online service.
    const Object& contents() const { return sharedobj3_; }

    enum class Settings { ofCopy, ofDevice };  ///< whose language and sound switches apply
    /// Replaces the configuration by a copy, in the file too. With `ofDevice`, used while the game starts,
    /// the device keeps its own language and sounds.
    void restore(const Object& copy, Settings settings);

private:
    void retriveDatas1(Settings settings);  ///< takes over the values of the saved object
    void openPlayedLevels();
    void gatherOffers();
    Value field(const char* key) const { return fields_[QString(key)]; }

    const Storage& storage_;
    Object sharedobj3_;  ///< the configuration as it is saved
    Object fields_;      ///< the values in use; shares lists and objects with `sharedobj3_`
};
