#pragma once
#include <limits>

#include "platform/settings.h"
#include "platform/value.h"

/// A value that is kept between runs, and its key in the main configuration. A file or a copy may contain
/// anything: the value is converted to the type, and one outside the range counts as never set.
template <class Type>
struct Saved {
    const char* key;
    Type fallback{};
    Type lowest = std::numeric_limits<Type>::lowest();
    Type highest = std::numeric_limits<Type>::max();
};

template <>
struct Saved<QString> {
    const char* key;
    const char* fallback = "";
};

/// A list that was never set is empty. With `levels`, it has one element per level, counted from 1, and each
/// is 0.
template <>
struct Saved<List> {
    const char* key;
    int levels = 0;
};

namespace saved {

inline constexpr int levels = 25;  ///< the highest case number

// Progress
inline constexpr Saved<int> ssst{"ssst", 1, 1, levels + 1};  ///< the level that was last chosen or started
inline constexpr Saved<int> lastEntryNo{"lastEntryNo", 1, 0, levels};    ///< the level that the title offers
inline constexpr Saved<List> LevelOpenedArr{"LevelOpenedArr"};           ///< opened levels
inline constexpr Saved<List> PlayingLevel{"PlayingLevel"};               ///< levels that were started
inline constexpr Saved<List> RarrWaitingRemove{"RarrWaitingRemove"};     ///< a second list of opened levels
inline constexpr Saved<int> LearderValue{"LearderValue", 0, 0, levels};  ///< number of completed levels
inline constexpr Saved<List> StarArray1{"StarArray1"};                   ///< stars, by level
/// Solved levels: other versions of the game clean up by this list.
inline constexpr Saved<List> DeleteCheckArray{"DeleteCheckArray"};
inline constexpr Saved<List> achievementrewards{"achievementrewards"};  ///< levels whose reward was given
inline constexpr Saved<bool> levelComplete{"levelComplete"};  ///< the current level was skipped for coins
inline constexpr Saved<List> SpentCount{"SpentCount", 101};   ///< coins spent, by level
inline constexpr Saved<List> PROGRESS_COUNT{"PROGRESS_COUNT", 50};  ///< progress in per cent, by level
inline constexpr Saved<int> LastEntryLevel{"LastEntryLevel", 1, 1, levels + 1};  ///< the level left last
inline constexpr Saved<int> levelSkipCount{"levelSkipCount", 0, 0};     ///< number of cases skipped for coins
inline constexpr Saved<int> TLevelSelectNO{"TLevelSelectNO", 1, 1, 3};  ///< the page of level selection

// Coins
inline constexpr Saved<double> TotalHintCount{"TotalHintCount", settings::startingBalance};  ///< the balance
inline constexpr Saved<int> tcoin{"tcoin", settings::startingBalance, 0};  ///< marks a file that has data
inline constexpr Saved<double> TotalEnergyCount{"TotalEnergyCount", 125, 0};

// Paid help. An entry joins the level's number and that of the hint or puzzle: "312" is hint 12 of level 3.
// For a walkthrough, it is only the level's number.
inline constexpr Saved<List> ZSarrShownHint{"ZSarrShownHint"};                ///< paid hints
inline constexpr Saved<List> ZnewSarrShownHint{"ZnewSarrShownHint"};          ///< paid overview hints
inline constexpr Saved<List> SSKarrShownHint{"SSKarrShownHint"};              ///< paid puzzle skips
inline constexpr Saved<List> arrWalkthroughEnabled{"arrWalkthroughEnabled"};  ///< paid walkthroughs
inline constexpr Saved<List> arrpuzzvideoEnabled{"arrpuzzvideoEnabled"};      ///< paid puzzle videos
/// Levels in which a hint took the last coin while an advert was loaded. This version only writes the list.
inline constexpr Saved<List> arrRewInstEnabled{"arrRewInstEnabled"};

// Whether to pay without asking, for each kind of help
inline constexpr Saved<bool> dontshow_hintvar{"dontshow_hintvar"};
inline constexpr Saved<bool> dontshow_hintvar1{"dontshow_hintvar1"};  ///< don't ask before overview hints
inline constexpr Saved<bool> dontshow_hintvar2{"dontshow_hintvar2"};  ///< don't ask before hints
inline constexpr Saved<bool> dontshow_skipvar{"dontshow_skipvar"};    ///< don't ask before puzzle skips
inline constexpr Saved<bool> dontshow_videovar{"dontshow_videovar"};  ///< don't ask before walkthroughs
inline constexpr Saved<bool> dontshow_puzzlevideovar{"dontshow_puzzlevideovar"};

// Settings
inline constexpr Saved<bool> effctsound{"effctsound", true};
inline constexpr Saved<bool> bgsoundon{"bgsoundon", true};
inline constexpr Saved<bool> voicesound{"voicesound", true};
inline constexpr Saved<QString> Language{"Language", "english"};
inline constexpr Saved<int> str3{"str3", 1, 1, 26};         ///< the language's number, from 1
inline constexpr Saved<int> Langstr{"Langstr", 0, 0, 26};   ///< the chosen language's number; 0: none yet
inline constexpr Saved<bool> LangPanelSaw{"LangPanelSaw"};  ///< the language screen was shown

// Online services and announcements
inline constexpr Saved<int> SessionNumber{"SessionNumber", 0, 0};  ///< number of visits to the title
/// The account's copy was taken or replaced by this game. If not, `followedCopies` doesn't count.
inline constexpr Saved<bool> CloudCheck1{"CloudCheck1"};
/// Hashes of the online copies that this game is based on, or that the player declined.
inline constexpr Saved<List> followedCopies{"followedCopies"};
inline constexpr Saved<bool> takesCopy{"takesCopy"};  ///< a copy was taken, but isn't in all files yet
inline constexpr Saved<bool> isNotificationDenied{"isNotificationDenied"};
inline constexpr Saved<bool> dont_showN{"dont_showN"};     ///< never show the pop-up for the new game again
inline constexpr Saved<bool> get_now{"get_now"};           ///< the player has opened the new game's page
inline constexpr Saved<bool> remindLater{"remindLater"};   ///< the player has put the new game off
inline constexpr Saved<int> remind_me{"remind_me", 0, 0};  ///< how often the new game was put off
/// The value of `SessionNumber` when the new game was last put off.
inline constexpr Saved<int> SessionCheckFull{"SessionCheckFull", 0, 0};
inline constexpr Saved<QString> ChangeIdNewCheck{"ChangeIdNewCheck"};  ///< id of the latest announcement
inline constexpr Saved<bool> ULrateusstar{"ULrateusstar"};             ///< the player has rated the game
inline constexpr Saved<int> ULrateusstar11{"ULrateusstar11", 0, 0};    ///< number of ratings up to 3 stars
/// An update was offered: installing it earns coins.
inline constexpr Saved<bool> IsUpdateClicked{"IsUpdateClicked"};
/// Number of the other game to show at the end of the next case.
inline constexpr Saved<int> fpromo1{"fpromo1", 1, 1, 12};
inline constexpr Saved<int> fpromo2{"fpromo2", 2, 1, 10};
/// The next game in the first bar of the news, from 1. After the last game, the bar is hidden.
inline constexpr Saved<int> fpromonews1{"fpromonews1", 1, 1, 24};
inline constexpr Saved<int> fpromonews2{"fpromonews2", 1, 1, 11};  ///< the game in the second bar
inline constexpr Saved<List> openedGames{"openedGames"};    ///< ids of the new games that the player opened
inline constexpr Saved<QString> server{"server", "local"};  ///< for developers: where cases are fetched from
inline constexpr Saved<QString> nameStr{"nameStr", "PLAYER001"};

// What the maker's server says about the product
inline constexpr Saved<int> upcoming1{"upcoming1", 5};
inline constexpr Saved<int> upcoming2{"upcoming2", 0};
inline constexpr Saved<QString> cate2{"cate2", "YES"};
inline constexpr Saved<QString> cate3{"cate3", "YES"};
inline constexpr Saved<int> swftotal{"swftotal", levels};

// For exchanging saved games with other versions
inline constexpr Saved<bool> ArrayChecked1{"ArrayChecked1"};
inline constexpr Saved<bool> GameEnterOnce{"GameEnterOnce"};
inline constexpr Saved<int> chapterNum{"chapterNum", 1, 1};
inline constexpr Saved<int> catlevlId1{"catlevlId1", 1, 1};
inline constexpr Saved<int> catlevlId2{"catlevlId2", 1, 1};
inline constexpr Saved<int> catlevlId3{"catlevlId3", 1, 1};

}  // namespace saved
