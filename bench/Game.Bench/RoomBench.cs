/*
 * Measures what single frames of a crowded competition room cost. Run fills the chat and battle
 * lists, enters the room and goes through three tabs; before each frame there, TellNews pushes
 * messages that Line, Battle and Change make up. Frame steps, paints and ends one frame and
 * returns its time. The messages depend on nothing but the frame number and the number of players,
 * so equal arguments bring equal news.
 */
using System.Diagnostics;
using common;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Game.Tests;
using message;

namespace Game.Bench;

/// <summary>The room of a large competition whose members never stop talking and fighting, without the window and its drawing.</summary>
internal static class RoomBench
{
    private const int FramesPerSecond = 30, KeptLines = 100, OpeningFrames = 90;

    /// <summary>
    /// Needs at least two players, because MemberAt divides by the number of the others, and enough
    /// seconds for one frame, because the results are read from the list by index.
    /// </summary>
    public static void Run(Arguments arguments)
    {
        int players = arguments.Number("players", 200), seconds = arguments.Number("seconds", 60);
        using var visit = new RoomVisit();
        visit.Begin(CompetitionState.STATE_BATTLE, secondsLeft: 1200, others: players - 1);
        for (int i = 0; i < KeptLines; i++)
        {
            visit.Info.recentChatList.Add(Line(i, players));
            visit.Info.battleLogList.Add(Battle(i, players));
        }
        RoomVisit.Enter();
        // Only the worst opening frame is kept, and none of the 90 goes into the list from which
        // the median comes.
        double opening = Enumerable.Range(0, OpeningFrames).Max(static _ => Frame());
        RoomVisit.Screen.m_matchingManager.Stop(false).Subscribe();

        List<double> frames = [];
        foreach (string tab in new[] { "Battles", "Chat", "Members" })
        {
            visit.Walk($"tap Names/{tab}\nwait 5");
            // The tabs share the time: 60 seconds make 60 * 30 / 3 = 600 frames for each and 1,800
            // in all. The frame number starts again from 0 with each tab, and so does the news.
            for (int frame = 0; frame < seconds * FramesPerSecond / 3; frame++)
            {
                TellNews(visit, frame, players);
                frames.Add(Frame());
            }
        }
        // Once sorted, the list gives its percentiles by index: of 1,800 frames the median is at
        // 900 and the 99th percentile at 1,782.
        frames.Sort();
        Console.WriteLine(
            $"players={players} frames={frames.Count} opening_worst_ms={opening:0.0} frame_ms={frames[frames.Count / 2]:0.00} "
            + $"frame_p99_ms={frames[frames.Count * 99 / 100]:0.00} frame_worst_ms={frames[^1]:0.0}");
        foreach (string error in LoggedErrors.Take()) Console.Error.WriteLine(error);
    }

    /// <summary>Ten lines of talk, two battles and a change among the members each second; now and then the tabs fold.</summary>
    private static void TellNews(RoomVisit visit, int frame, int players)
    {
        if (frame % 3 == 0) visit.Tell(new PshSendChat { chatMessageList = { Line(frame, players) } });
        if (frame % 15 == 0) visit.Tell(new PshCompeBattleLogUpdate { battleLog = { Battle(frame, players) } });
        if (frame % 30 == 0) visit.Tell(Change(frame, players));
        if (frame % 150 == 75) RoomVisit.Screen.m_tabMenu.m_btnExpansion.m_btnExpansion.Click.Raise();
    }

    /// <summary>
    /// Wraps around among the others: with 200 players, number 198 is the last of them and 199 the
    /// first again.
    /// </summary>
    private static int MemberAt(int number, int players) => RoomVisit.FirstMember + number % (players - 1);

    private static ChatMessage Line(int number, int players) => new()
    {
        userId = MemberAt(number, players),
        playerName = $"Member {number % players}",
        chatMessage = $"Line {number}: who comes with me to the northern land?",
        team = CompetitionTeam.TEAM_BLUE,
        date = number,
    };

    private static CompeBattleLog Battle(int number, int players)
    {
        // The two counts add up to five lands, whatever the number: 8 gives blue 2 and red 3.
        var battle = new CompeBattleLog { blueTeamLandCount = number % 6, redTeamLandCount = 5 - number % 6 };
        for (int place = 0; place < 3; place++)
            battle.winMember.Add(new CompeBattleLog.WinMember { userId = MemberAt(number + place, players), mainHeroId = 1010 });
        return battle;
    }

    /// <summary>
    /// TellNews calls this with multiples of 30, so leaving and joining take turns, and number / 60
    /// gives both the same member: at frame 60 the second one leaves, at frame 90 that one is back.
    /// </summary>
    private static PshMemberListUpdate Change(int number, int players) => new()
    {
        eventType = number % 60 == 0
            ? PshMemberListUpdate.EventType.EVENT_TYPE_MEMBEROUT
            : PshMemberListUpdate.EventType.EVENT_TYPE_MEMBERIN,
        memberInfo = RoomVisit.Member(MemberAt(number / 60, players), CompetitionTeam.TEAM_BLUE),
        blueMemberSize = players / 2,
        redMemberSize = players / 2,
    };

    /// <summary>In milliseconds. What the machine spends on other programs meanwhile does not count.</summary>
    private static double Frame()
    {
        // Elapsed time includes waiting for other programs, and processor time adds up all threads
        // of this process, so either can be too large; the smaller one counts.
        long start = Stopwatch.GetTimestamp();
        TimeSpan worked = Environment.CpuUsage.TotalTime;
        Loop.Step(Stage.Frame);
        CanvasPainter.Paint();
        Loop.EndFrame();
        worked = Environment.CpuUsage.TotalTime - worked;
        return Math.Min(Stopwatch.GetElapsedTime(start).TotalMilliseconds, worked.TotalMilliseconds);
    }
}
