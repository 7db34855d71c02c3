#ifndef QUILL_SETTINGS_H  // no #pragma once: a maker's own copy of this file goes before it (CMakeLists.txt)
#define QUILL_SETTINGS_H

#include <array>

/// What differs between builds: the addresses of the maker's services, and the key of the maker's modules.
/// An empty address asks nothing of the network: the game runs as on a phone without a connection.
namespace settings {

inline constexpr char version[] = "1";  ///< one decimal number: the server announces a higher one
inline constexpr char applicationId[] = "air.quillmarsh";  ///< in the store: no game announces itself
inline constexpr int startingBalance = 999999999;          ///< coins in a new player's purse
inline constexpr bool developerTools = false;              ///< buttons for who works on the game

/// Ed25519, in hexadecimal: `sign --new-key` makes it. Without it only packaged modules are opened.
inline constexpr char modulePublicKey[] = "";

inline constexpr char analyticsServer[] = "";  ///< is told what players do: `services/analytics.h`

// Folders, ending in "/".
inline constexpr char levelFolder[] = "";      ///< level modules and the list of their versions
inline constexpr char testLevelFolder[] = "";  ///< the same for developers
inline constexpr char contentServer[] = "";    ///< information about the product
inline constexpr char promotionServer[] = "";  ///< announcements of new games

// The player's account: an identity server that offers the OAuth 2 device grant, and what it opens. Without
// one there is no copy and no ranking.
inline constexpr char accountCodes[] = "";   ///< gives a code to sign in with
inline constexpr char accountTokens[] = "";  ///< gives the tokens
inline constexpr char accountClient[] = "";  ///< the game's id there
inline constexpr char accountScope[] = "";   ///< what the server wants to hear, so that a sign-in lasts
inline constexpr char savedCopy[] = "";      ///< keeps one text for each player
inline constexpr char rankingScore[] = "";   ///< takes the number of solved cases
inline constexpr char rankingPage[] = "";    ///< shows the ranking to everybody

// Pages that open outside the game. A button without a page isn't shown.
inline constexpr char storePage[] = "";  ///< of this game
inline constexpr char makerPage[] = "";  ///< of the maker, in the store
inline constexpr char facebookPage[] = "";
inline constexpr char instagramPage[] = "";
inline constexpr char twitterPage[] = "";
inline constexpr char whatsappChat[] = "";
inline constexpr char feedbackMail[] = "";  ///< the maker's address, then copies, divided by commas
inline constexpr std::array<const char*, 12> otherGames{};  ///< in the store, by the number of their picture

/// Videos that players buy: how a case is solved, and one of its puzzles. A help without a video isn't sold.
struct SolutionVideo {
    int level, puzzle;  ///< puzzle 0: the whole case
    const char* page;
};
inline constexpr std::array<SolutionVideo, 0> solutionVideos{};

/// Two bars of the news, which go on to the next game with every tap. The name is for the statistics.
struct OtherGame {
    const char* page = "";
    const char* name = "";
};
inline constexpr std::array<OtherGame, 23> newsGames1{};
inline constexpr std::array<OtherGame, 11> newsGames2{};

}  // namespace settings

#endif
