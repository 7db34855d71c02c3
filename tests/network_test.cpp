#include "platform/network.h"

#include "tests/maker.h"

namespace {

constexpr qint64 expected = 100'000;

Download ask(const QString& address, const Request::Progress& progressed = {}) {
    Network network;
    Download answer;
    int answers = 0;
    const Request request(
        network, address, expected, [&](const Download& given) { answer = given, ++answers; }, progressed);
    EXPECT_TRUE(network.busy() && answers == 0) << "the answer comes later";
    waitUntil([&] { return !network.busy(); });
    QCoreApplication::processEvents();
    EXPECT_EQ(answers, 1);
    return answer;
}

}  // namespace

TEST(Network, OnlyACompleteAnswerCounts) {
    Server server;
    const struct {
        const char* answer;
        QByteArray sent;
        Download received;
    } cases[]{
        {"with its length", "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nlevel", "level"},
        {"without a length", "HTTP/1.1 200 OK\r\n\r\nlevel", "level"},
        {"in pieces", "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n5\r\nlevel\r\n0\r\n\r\n",
            "level"},
        {"empty", "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", ""},
        {"cut half-way", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nlevel", {}},
        {"cut between pieces", "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n5\r\nlevel\r\n", {}},
        {"cut in its head", "HTTP/1.1 200 OK\r\nContent-", {}},
        {"as large as expected", "HTTP/1.1 200 OK\r\n\r\n" + QByteArray(expected, 'm'),
            QByteArray(expected, 'm')},
        {"larger", "HTTP/1.1 200 OK\r\n\r\n" + QByteArray(expected + 1, 'm'), {}},
        {"not found", "HTTP/1.1 404 Not Found\r\nContent-Length: 5\r\n\r\nsorry", {}},
        {"moved", "HTTP/1.1 302 Found\r\nLocation: /0\r\nContent-Length: 5\r\n\r\nthere", "level"},
        {"moved to a file of the phone", "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n", {}},
        {"nothing", "", {}},
    };
    int number = 0;
    for (const auto& each : cases) server.answers["/" + QByteArray::number(number++)] = each.sent;
    number = 0;
    for (const auto& each : cases)
        EXPECT_EQ(ask(server.address("/" + QString::number(number++))), each.received) << each.answer;
}

TEST(Network, AnEndlessAnswerIsCutOff) {
    const struct {
        const char* answer;
        QByteArray head, endless;
    } cases[]{
        {"in chunks", "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n",
            "10000\r\n" + QByteArray(0x10000, 'm') + "\r\n"},
        {"without a length", "HTTP/1.1 200 OK\r\n\r\n", QByteArray(0x10000, 'm')},
        {"of nine gigabytes", "HTTP/1.1 200 OK\r\nContent-Length: 9000000000\r\n\r\n",
            QByteArray(0x10000, 'm')},
    };
    for (const auto& each : cases) {
        Server server;
        server.answers["/"] = each.head;
        server.endless = each.endless;
        EXPECT_EQ(ask(server.address("/")), std::nullopt) << each.answer;
        EXPECT_LT(server.sent, 10'000'000) << each.answer;
    }
}

TEST(Network, AddressesThatLeadNowhereFail) {
    for (const char* address : {"", "Qm_12.so", "file:///etc/hostname", "http://", "http://127.0.0.1:1/"})
        EXPECT_EQ(ask(address), std::nullopt) << address;
}

TEST(Network, ReportsHowMuchIsLoaded) {
    Server server;
    const QByteArray module(90'000, 'm');
    server.answers["/known"] = "HTTP/1.1 200 OK\r\nContent-Length: 90000\r\n\r\n" + module;
    server.answers["/unknown"] = "HTTP/1.1 200 OK\r\n\r\n" + module;
    qint64 last = 0, first = -1;
    const auto progressed = [&](qint64 loaded, qint64 total) {
        if (first < 0) first = total;
        last = loaded;
    };
    EXPECT_EQ(ask(server.address("/known"), progressed), module);
    EXPECT_EQ(first, 90'000);
    EXPECT_EQ(last, 90'000);
    first = -1;
    EXPECT_EQ(ask(server.address("/unknown"), progressed), module);
    EXPECT_EQ(first, 0);
}

TEST(Network, ARequestEndsWithItsOwner) {
    Server server;
    server.answers["/"] = "HTTP/1.1 200 OK\r\n\r\nlevel";
    Network network;
    std::unique_ptr<Request> request;
    int answers = 0;
    request = std::make_unique<Request>(
        network, server.address("/"), expected, [&](const Download&) { ++answers; });
    request.reset();
    EXPECT_FALSE(network.busy());

    // The callback of a request may replace the request, or delete it.
    const auto retry = [&](const Download&) {
        request = std::make_unique<Request>(network, server.address("/"), expected, [&](const Download&) {
            ++answers;
            request.reset();
        });
    };
    request = std::make_unique<Request>(network, "", expected, retry);
    waitUntil([&] { return !network.busy(); });
    EXPECT_EQ(answers, 1);
}

TEST(Network, OnlyThisMachineIsAskedWithoutEncryption) {
    Server neighbour(QHostAddress("127.0.0.2")), server;
    neighbour.answers["/"] = Server::answer("heard");
    server.answers["/"] = "HTTP/1.1 302 Found\r\nLocation: " + neighbour.address("/").toUtf8() + "\r\n\r\n";
    for (const Server* asked : {&neighbour, &server}) EXPECT_EQ(ask(asked->address("/")), std::nullopt);
    EXPECT_EQ(neighbour.asked, 0);
    EXPECT_EQ(server.asked, 1);
}

static Response send(const Message& message) {
    Network network;
    Response response;
    const Request request(network, message, expected, [&](const Response& given) { response = given; });
    waitUntil([&] { return !network.busy(); });
    return response;
}

TEST(Network, AMessageGetsTheStatusContentAndTagOfTheAnswer) {
    const struct {
        const char* answer;
        QByteArray sent;
        int status;
        QByteArray content, tag;
    } cases[]{
        {"kept", "HTTP/1.1 201 Created\r\nETag: \"7\"\r\nContent-Length: 0\r\n\r\n", 201, "", "\"7\""},
        {"refused", Server::answer("slow_down", "400 Bad Request"), 400, "slow_down", ""},
        {"not allowed", Server::answer("who?", "401 Unauthorized"), 401, "who?", ""},
        {"changed meanwhile", Server::answer("", "412 Precondition Failed"), 412, "", ""},
        {"broken", Server::answer("oh", "500 Internal Server Error"), 500, "oh", ""},
        {"moved", "HTTP/1.1 302 Found\r\nLocation: /elsewhere\r\nContent-Length: 0\r\n\r\n", 302, "", ""},
        {"cut", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nlevel", 0, "", ""},
        {"too large", Server::answer(QByteArray(expected + 1, 'm')), 0, "", ""},
        {"nothing", "", 0, "", ""},
    };
    for (const auto& each : cases) {
        Server server;
        server.answers["/copy"] = each.sent;
        const QByteArray body(300'000, 'b');
        const Response response = send(
            {server.address("/copy"), "PUT", {{"If-Match", "\"6\""}, {"Authorization", "Bearer me"}}, body});
        EXPECT_EQ(response.status, each.status) << each.answer;
        EXPECT_EQ(response.content, each.content) << each.answer;
        EXPECT_EQ(response.tag, each.tag) << each.answer;
        EXPECT_GE(server.asked, 1) << each.answer;
        for (Visit& visit : server.visits) {
            EXPECT_EQ(visit.method + visit.path, "PUT/copy") << each.answer;
            EXPECT_EQ(visit.headers["if-match"], "\"6\"");
            EXPECT_EQ(visit.headers["authorization"], "Bearer me");
            EXPECT_EQ(visit.body, body);
        }
    }
}
