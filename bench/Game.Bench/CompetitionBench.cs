/*
 * Times four things in a running competition: asking for its room, talking, entering a battle, and
 * talking followed by a server tick. Run signs up the entrants as DirectClients, and Begin writes
 * the room, its members and its news straight into the store. Each timed step then goes to the
 * next client in turn. There must be at least one entrant, as the first creates the room and the
 * count is the divisor that picks the client.
 */
using common;
using message;
using Protocol;
using Servers;
using Servers.Game;
using Servers.Storage;

namespace Game.Bench;

/// <summary>What the servers need for a large competition whose members have its room open, talk, and wait for battles.</summary>
internal static class CompetitionBench
{
    private const int Hero = 1040, Messages = 100;

    public static void Run(Arguments arguments)
    {
        int entrants = arguments.Number("entrants", 200);
        using var servers = new LocalServers();
        DirectClient[] clients = [.. Enumerable.Range(0, entrants).Select(number => SignUp(servers.Game, number))];
        int room = 0;
        // The id leaves the action through the captured variable, and the next line already needs
        // it, so Run must have carried out the action by the time it returns.
        servers.Game.Run(call => room = Begin(call, clients));
        // Each client asks once before the timing, so that its first request for the room is not
        // among the measured ones.
        foreach (DirectClient client in clients) client.Ask(new ReqGetCompetitionInfo { roomId = room });
        // Puts 100 messages into the chat beforehand; with 200 entrants, the first 100 speak once
        // each.
        for (int i = 0; i < Messages; i++) Talk(clients[i % entrants], i);

        // Goes on counting through all four measurements. With 200 entrants, turn 200 is client 0
        // again. The index is evaluated before the increment, so a step's number belongs to its
        // client.
        int turn = 0;
        (double Median, double Worst) Time(Action<DirectClient, int> step) =>
            Timing.Measure(() => step(clients[turn % entrants], turn++));
        var info = Time((client, _) => client.Ask(new ReqGetCompetitionInfo { roomId = room }));
        var talk = Time(Talk);
        var entry = Time((client, _) => client.Ask(new ReqEntryCompeBattle { compeRoomId = room, heroId = Hero }));
        // The message gives the tick something new to deal with; the cost of a tick shows in the
        // difference from the figures for talk alone.
        var tick = Time((client, number) =>
        {
            Talk(client, number);
            servers.Game.Tick();
        });
        Console.WriteLine(
            $"entrants={entrants} info_ms={info.Median:0.00} info_p99_ms={info.Worst:0.00} talk_ms={talk.Median:0.00} " +
            $"talk_p99_ms={talk.Worst:0.00} entry_ms={entry.Median:0.00} entry_p99_ms={entry.Worst:0.00} " +
            $"talk_and_tick_ms={tick.Median:0.00} talk_and_tick_p99_ms={tick.Worst:0.00}");
        foreach (DirectClient client in clients) client.Dispose();

        void Talk(DirectClient client, int number) => client.Ask(
            new ReqSendChat { roomId = room, chatMessage = $"Off to battle {number}", chatSendType = ChatSendType.TYPE_ALL });
    }

    private static DirectClient SignUp(GameServer server, int number)
    {
        // A fresh Guid keeps the accounts apart. The id and ticket of the answer go into the
        // client's session, which accompanies each later request.
        var client = new DirectClient(server);
        ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = $"No{number}", iconNo = 1 }).resCreateUser!;
        (client.Session.userId, client.Session.ticket) = (user.userId, user.ticket);
        return client;
    }

    /// <summary>Its battles have begun, and will last for an hour.</summary>
    private static int Begin(Call call, DirectClient[] clients)
    {
        var terms = new CompetitionRoom
        {
            name = "Bench",
            searchId = $"{Guid.NewGuid():N}",
            createUserId = clients[0].Session.userId,
            capacity = clients.Length,
            competitionStartTime = call.Now - 1,
            competitionTermMinutes = 60,
            audienceUserLimit = 20,
            regulationList = new BattleRegulationList(),
        };
        // Members and news refer to the id of the entry that Add returns, not to the 0 passed in,
        // so the entry has to be stored first.
        CompetitionEntry entry = call.Store.Competitions.Add(new CompetitionEntry(0, terms) { Results = call.Now + 3900 });
        foreach ((int i, DirectClient client) in clients.Index())
        {
            // Even numbers go to blue and odd ones to red, so the teams differ by one member at
            // most.
            CompetitionTeam team = i % 2 == 0 ? CompetitionTeam.TEAM_BLUE : CompetitionTeam.TEAM_RED;
            call.Store.CompetitionMembers.Put(new CompetitionMember(entry.Id, client.Session.userId, team, call.Now));
        }
        for (int i = 0; i < Messages; i++)
            call.Store.CompetitionNews.Add(entry.Id, new CompeBattleLog { blueTeamLandCount = 3, redTeamLandCount = 2 });
        return entry.Id;
    }
}
