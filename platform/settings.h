#ifndef QUILL_SETTINGS_H  // no #pragma once: a maker's copy of this file is included first (CMakeLists.txt)
#define QUILL_SETTINGS_H

#include <array>

/// Settings that differ between builds: the addresses of the maker's services, and the key that checks the
/// maker's modules. If an address is empty, nothing is sent there: the game runs as on a phone without a
/// connection.
namespace settings {

inline constexpr char version[] = "1";  ///< a decimal number, such as 1.2; updates have a higher one
inline constexpr char applicationId[] = "air.quillmarsh";  ///< store id; the game shows no news about itself
inline constexpr int startingBalance = 999999999;          ///< coins that a new player has
inline constexpr bool developerTools = false;              ///< shows buttons for developers of the game

/// Ed25519 public key, in hexadecimal: `sign --new-key` makes it. If empty, only packaged modules are opened.
inline constexpr char modulePublicKey[] = "";

inline constexpr char analyticsServer[] = "";  ///< receives what players do: see `services/analytics.h`

// Addresses of folders, ending in "/".
inline constexpr char levelFolder[] = "";      ///< level modules and the list of their versions
inline constexpr char testLevelFolder[] = "";  ///< level modules for developers
inline constexpr char contentServer[] = "";    ///< the newest version, and whether another game is announced
inline constexpr char promotionServer[] = "";  ///< announcements of new games

// The player's account: an identity server that offers the OAuth 2 device grant, and the services that need
// an account. Without the identity server, there is no saved copy and no ranking.
inline constexpr char accountCodes[] = "";   ///< device authorization endpoint: gives a code to sign in with
inline constexpr char accountTokens[] = "";  ///< token endpoint
inline constexpr char accountClient[] = "";  ///< the game's client id
inline constexpr char accountScope[] = "";   ///< the scopes that the server needs, so that a sign-in lasts
inline constexpr char savedCopy[] = "";      ///< keeps one text for each player: a copy of the saved game
inline constexpr char rankingScore[] = "";   ///< receives the number of solved cases
inline constexpr char rankingPage[] = "";    ///< shows the ranking to everybody

// Pages that open outside the game. A button without a page isn't shown.
inline constexpr char storePage[] = "";  ///< this game's page in the store
inline constexpr char makerPage[] = "";  ///< the maker's page in the store
inline constexpr char facebookPage[] = "";
inline constexpr char instagramPage[] = "";
inline constexpr char twitterPage[] = "";
inline constexpr char whatsappChat[] = "";
inline constexpr char feedbackMail[] = "";  ///< the maker's address, then others for copies, comma-separated
/// Store pages of the maker's other games, in the order of their pictures.
inline constexpr std::array<const char*, 12> otherGames{};

/// Videos that players can buy: the solution of a whole case, or of one of its puzzles. Help without a video
/// isn't sold.
struct SolutionVideo {
    int level, puzzle;  ///< puzzle 0: the whole case
    const char* page;
};
inline constexpr std::array<SolutionVideo, 0> solutionVideos{};

/// A game in the news. Two bars there show one game each, and move on to the next with every tap. The name is
/// for the statistics.
struct OtherGame {
    const char* page = "";
    const char* name = "";
};
inline constexpr std::array<OtherGame, 23> newsGames1{};
inline constexpr std::array<OtherGame, 11> newsGames2{};

}  // namespace settings

#endif
