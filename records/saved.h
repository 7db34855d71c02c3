#pragma once
#include <limits>

#include "platform/settings.h"
#include "platform/value.h"

/// A value that outlasts the game, by its key in the main configuration. A file or a copy may bring anything:
/// it is converted to the type, and what lies outside the range counts as never set.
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

/// Never set, a list is empty; or it has one place a level, from 1, each holding 0.
template <>
struct Saved<List> {
    const char* key;
    int levels = 0;
};

namespace saved {

inline constexpr int levels = 25;  ///< cases that the game has

// Progress
inline constexpr Saved<int> ssst{"ssst", 1, 1, levels + 1};            ///< the level chosen or started last
inline constexpr Saved<int> lastEntryNo{"lastEntryNo", 1, 0, levels};  ///< the level that the title offers
inline constexpr Saved<List> LevelOpenedArr{"LevelOpenedArr"};
inline constexpr Saved<List> PlayingLevel{"PlayingLevel"};               ///< started from level selection
inline constexpr Saved<List> RarrWaitingRemove{"RarrWaitingRemove"};     ///< opened, once more
inline constexpr Saved<int> LearderValue{"LearderValue", 0, 0, levels};  ///< how many levels are completed
inline constexpr Saved<List> StarArray1{"StarArray1"};                   ///< stars, by level
inline constexpr Saved<List> DeleteCheckArray{"DeleteCheckArray"};  ///< solved: older games clear up by it
inline constexpr Saved<List> achievementrewards{"achievementrewards"};  ///< levels whose reward was given
inline constexpr Saved<bool> levelComplete{"levelComplete"};  ///< the current level was skipped for coins
inline constexpr Saved<List> SpentCount{"SpentCount", 101};   ///< coins spent, by level
inline constexpr Saved<List> PROGRESS_COUNT{"PROGRESS_COUNT", 50};  ///< per cent, by level
inline constexpr Saved<int> LastEntryLevel{"LastEntryLevel", 1, 1, levels + 1};
inline constexpr Saved<int> levelSkipCount{"levelSkipCount", 0, 0};
inline constexpr Saved<int> TLevelSelectNO{"TLevelSelectNO", 1, 1, 3};  ///< the page of level selection

// Coins
inline constexpr Saved<double> TotalHintCount{"TotalHintCount", settings::startingBalance};
inline constexpr Saved<int> tcoin{"tcoin", settings::startingBalance, 0};  ///< marks a file with data
inline constexpr Saved<double> TotalEnergyCount{"TotalEnergyCount", 125, 0};

// Help that has been paid for: the level's number followed by the help's
inline constexpr Saved<List> ZSarrShownHint{"ZSarrShownHint"};
inline constexpr Saved<List> ZnewSarrShownHint{"ZnewSarrShownHint"};
inline constexpr Saved<List> SSKarrShownHint{"SSKarrShownHint"};
inline constexpr Saved<List> arrWalkthroughEnabled{"arrWalkthroughEnabled"};
inline constexpr Saved<List> arrpuzzvideoEnabled{"arrpuzzvideoEnabled"};
inline constexpr Saved<List> arrRewInstEnabled{"arrRewInstEnabled"};  ///< levels whose offer was shown

// Pay without asking
inline constexpr Saved<bool> dontshow_hintvar{"dontshow_hintvar"};
inline constexpr Saved<bool> dontshow_hintvar1{"dontshow_hintvar1"};
inline constexpr Saved<bool> dontshow_hintvar2{"dontshow_hintvar2"};
inline constexpr Saved<bool> dontshow_skipvar{"dontshow_skipvar"};
inline constexpr Saved<bool> dontshow_videovar{"dontshow_videovar"};
inline constexpr Saved<bool> dontshow_puzzlevideovar{"dontshow_puzzlevideovar"};

// Settings
inline constexpr Saved<bool> effctsound{"effctsound", true};
inline constexpr Saved<bool> bgsoundon{"bgsoundon", true};
inline constexpr Saved<bool> voicesound{"voicesound", true};
inline constexpr Saved<QString> Language{"Language", "english"};
inline constexpr Saved<int> str3{"str3", 1, 1, 26};        ///< the language's number
inline constexpr Saved<int> Langstr{"Langstr", 0, 0, 26};  ///< the same; 0 until one was chosen
inline constexpr Saved<bool> LangPanelSaw{"LangPanelSaw"};

// Online services and announcements
inline constexpr Saved<int> SessionNumber{"SessionNumber", 0, 0};  ///< visits to the title
inline constexpr Saved<bool> CloudCheck1{"CloudCheck1"};           ///< the account's copy has been looked at
inline constexpr Saved<List> followedCopies{"followedCopies"};  ///< and the game has grown from one of these
inline constexpr Saved<bool> takesCopy{"takesCopy"};            ///< a copy is here, but not yet in all files
inline constexpr Saved<bool> isNotificationDenied{"isNotificationDenied"};
inline constexpr Saved<bool> dont_showN{"dont_showN"};
inline constexpr Saved<bool> get_now{"get_now"};
inline constexpr Saved<bool> remindLater{"remindLater"};
inline constexpr Saved<int> remind_me{"remind_me", 0, 0};
inline constexpr Saved<int> SessionCheckFull{"SessionCheckFull", 0, 0};
inline constexpr Saved<QString> ChangeIdNewCheck{"ChangeIdNewCheck"};
inline constexpr Saved<bool> ULrateusstar{"ULrateusstar"};  ///< the player has rated the game
inline constexpr Saved<int> ULrateusstar11{"ULrateusstar11", 0, 0};
inline constexpr Saved<bool> IsUpdateClicked{"IsUpdateClicked"};  ///< an update was offered: reward it
inline constexpr Saved<int> fpromo1{"fpromo1", 1, 1, 12};
inline constexpr Saved<int> fpromo2{"fpromo2", 2, 1, 10};
inline constexpr Saved<int> fpromonews1{"fpromonews1", 1, 1, 24};  ///< behind its last game a bar is gone
inline constexpr Saved<int> fpromonews2{"fpromonews2", 1, 1, 12};
inline constexpr Saved<List> openedGames{"openedGames"};  ///< by the marks that the server has for them
inline constexpr Saved<QString> server{"server", "local"};
inline constexpr Saved<QString> nameStr{"nameStr", "PLAYER001"};

// What the maker's server says about the product
inline constexpr Saved<int> upcoming1{"upcoming1", 5};
inline constexpr Saved<int> upcoming2{"upcoming2", 0};
inline constexpr Saved<QString> cate2{"cate2", "YES"};
inline constexpr Saved<QString> cate3{"cate3", "YES"};
inline constexpr Saved<int> swftotal{"swftotal", levels};

// Marks of older versions
inline constexpr Saved<bool> ArrayChecked1{"ArrayChecked1"};
inline constexpr Saved<bool> GameEnterOnce{"GameEnterOnce"};
inline constexpr Saved<int> chapterNum{"chapterNum", 1, 1};
inline constexpr Saved<int> catlevlId1{"catlevlId1", 1, 1};
inline constexpr Saved<int> catlevlId2{"catlevlId2", 1, 1};
inline constexpr Saved<int> catlevlId3{"catlevlId3", 1, 1};

}  // namespace saved
