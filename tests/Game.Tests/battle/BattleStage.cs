using System.Net;
using System.Numerics;
using battle;
using Boot;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Servers;
using Servers.Game;
using Servers.Relay;
using Vandrix;
using WebRequest = Engine.WebRequest;

namespace Game.Tests;

/// <summary>A computer player of a match.</summary>
/// <param name="Hero">the hero's file name</param>
/// <param name="Level">how well it plays, 1 to 3</param>
/// <param name="Cards">four card ids</param>
public sealed record Bot(string Hero, int Level, params int[] Cards)
{
    /// <summary>0: as its row says.</summary>
    public int CardLevel { get; init; }
}

/// <summary>The servers' clock: the real one, and as far ahead of it as a test says.</summary>
public sealed class MovedCalendar : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
    public override long GetTimestamp() => base.GetTimestamp() + (long)(Ahead.TotalSeconds * TimestampFrequency);
}

/// <summary>
/// A battle in the real scene with the built content, without a window, against servers in memory and on a clock that is stepped by hand.
/// The benchmarks use it as well, so it knows nothing of NUnit.
/// </summary>
public sealed class BattleStage : IDisposable
{
    private const int LongestLoad = 1800, FramesPerSecond = 30;

    private readonly TemporaryData _data = new();
    private readonly IWebTransport _webBefore = WebRequest.Transport;
    private readonly ISocketTransport _socketsBefore = WebSocket.Transport;
    private readonly IDatagramTransport _datagramsBefore = Datagrams.Transport;

    /// <summary>A world with servers and no scene yet.</summary>
    public BattleStage(int width = 540, int height = 960, bool hasTutorial = false)
    {
        Stage = new Stage(width, height);
        var addresses = new ServerAddresses(IPAddress.Loopback.ToString(), 1443);
        Relay = new BattleRelay(Network, new IPEndPoint(IPAddress.Loopback, addresses.Port));
        var settings = new GameServerSettings(addresses, Application.DataFolder) { HasTutorial = hasTutorial };
        Lounges = new LoungeRelay(Network, new IPEndPoint(IPAddress.Loopback, addresses.Port + 1));
        Servers = new MemoryServers(settings, Relay, Calendar, lounges: Lounges);
        WebSocket.Transport = Servers.Sockets;
        WebRequest.Transport = Servers.Web;
        Datagrams.Transport = Network;
        addresses.Use();
        LabelTexts.Register();
    }

    public Stage Stage { get; }
    public MemoryServers Servers { get; }
    public MovedCalendar Calendar { get; } = new();

    /// <summary>Only online battles and lounges need these, and step them themselves.</summary>
    public BattleRelay Relay { get; }
    public LoungeRelay Lounges { get; }
    public MemoryNetwork Network { get; } = new();

    public KyBattleManagerBase Manager => KyBattleManagerSwitcher.battleManager!;

    /// <summary>The local player's hero first, then the others as they were made.</summary>
    public List<KyBattleHeroControl> Heroes => Manager.AllPlayerList;
    public KyBattleHeroControl Own => Heroes[0];
    public List<KyBattleHeroControl> Friends => Manager.GetPlayersByGroupId((int)EGroupId.Blue).FindAll(hero => hero != Own);

    /// <summary>In a trial the dummies, one for each land.</summary>
    public List<KyBattleHeroControl> Enemies => Manager.GetPlayersByGroupId((int)EGroupId.Red);
    public List<KyStageLand> Lands => KyBattleController.GetAllLandPoint()!;

    /// <summary>A trial that has just started.</summary>
    public static BattleStage Trial(string hero = "an00", int[]? cards = null, int seed = 1) =>
        Started(stage => stage.Start(new DirectBattle(null) { Hero = hero, Cards = cards ?? [], Seed = seed }));

    /// <summary>A match that has just started. The challenges 0, 1 and 2 are plain matches against the three levels.</summary>
    /// <param name="friends">up to two, in place of the challenge's; as are up to three enemies, and its length in seconds</param>
    public static BattleStage Match(string hero = "an00", int[]? cards = null, int seed = 1, int challenge = 1, Bot[]? friends = null,
        Bot[]? enemies = null, int? seconds = null, string arena = "st01") =>
        Started(stage => stage.Start(
            new DirectBattle(challenge) { Hero = hero, Cards = cards ?? [], Seed = seed, Arena = arena }, friends, enemies, seconds));

    /// <summary>Loads a battle, in place of the one that runs, and steps to the first frame of its play.</summary>
    public void Start(DirectBattle battle, Bot[]? friends = null, Bot[]? enemies = null, int? seconds = null)
    {
        KyBattleManagerBase? former = KyBattleManagerSwitcher.battleManager;
        battle.Start(withTables: () =>
        {
            if (battle.Challenge is not { } number) return;
            KyMasterDataSingleChallengeRecord row = KyMasterDataSingleChallenge.Instance.GetRecordByKey(IdOf(battle.Hero), number)!;
            row.rule_param_1 = seconds ?? row.rule_param_1;
            if (friends is not null) (row.support_bot_id_1, row.support_bot_id_2) = (Seat(friends, 0, 1), Seat(friends, 1, 2));
            if (enemies is not null)
                (row.enemy_bot_id_1, row.enemy_bot_id_2, row.enemy_bot_id_3) =
                    (Seat(enemies, 0, 3), Seat(enemies, 1, 4), Seat(enemies, 2, 5));
        });
        Stage.Until(() => former == null && KyBattleManagerSwitcher.battleManager != null, "the battle scene is open", LongestLoad);
        if (battle.Challenge is not null)
        {
            Stage.Until(() => Find<KyBattleGuiChallengeStart>() != null, "the challenge is announced", LongestLoad);
            Find<KyBattleGuiChallengeStart>()!.Close();
        }
        Stage.Until(() => Manager.IsGameStarted, "the battle has started", LongestLoad);
        if (battle.Seed is { } seed) Randoms.Seed(seed);
    }

    /// <summary>The first one of its class that is active.</summary>
    public static T? Find<T>() where T : Component
    {
        List<T> all = SceneObject.FindAll<T>();
        return all.Find(static found => found.SceneObject.ActiveInHierarchy);
    }

    /// <summary>What the active labels say, all of them or those below a component.</summary>
    public static List<string> Texts(Component? below = null)
    {
        List<TextLabel> labels = [];
        if (below == null) SceneObject.FindAll(labels);
        else below.GetComponentsInChildren(labels);
        return labels.FindAll(static label => label.SceneObject.ActiveInHierarchy).ConvertAll(static label => label.Text);
    }

    public void Step(int frames = 1) => Stage.Step(frames);
    public void Wait(float seconds) => Stage.Step((int)MathF.Round(seconds * FramesPerSecond));
    public void Until(Func<bool> condition, string what, float seconds = 10) =>
        Stage.Until(condition, what, (int)(seconds * FramesPerSecond));

    /// <summary>The computer plays the local player's hero.</summary>
    public void AutoPlay() => KyBattlePlayerManager.SetIsEnableBattleHeroAiMyself(true);

    /// <summary>Puts a hero so far before another one, looking at it.</summary>
    public void PlaceBefore(KyBattleHeroControl hero, KyBattleHeroControl other, float distance)
    {
        Vector3 ahead = other.Transform.Forward;
        hero.Warp(other.Transform.Position + ahead * distance, Maths.LookRotation(-ahead), true);
    }

    /// <summary>As if a hero of the group had taken each of the lands.</summary>
    public void Capture(EGroupId group, params IEnumerable<KyStageLand> lands)
    {
        KyBattleHeroControl hero = Manager.GetPlayersByGroupId((int)group)[0];
        foreach (KyStageLand land in lands) KyBattleController.NotifyCompleteCapture(land, hero);
    }

    /// <summary>Strikes a hero until it falls. One that is safe in its base is first put beside the middle land.</summary>
    public void KnockOut(KyBattleHeroControl hero, KyBattleHeroControl by)
    {
        if (hero.Hero.IsHide()) hero.Warp(Lands[Lands.Count / 2].Transform.Position + new Vector3(2, 0, 0), Quaternion.Identity, true);
        Until(() =>
        {
            var blow = new AttackParam { owner = by.Hero, sender = by.Hero, power = 1_000_000, attr = ATK_ATTR.PENETRATION };
            if (hero.Hero.Hp > 0) KyBattleController.NotifyAttack(by, hero.Hero, ref blow, null);
            return hero.IsDead;
        }, "the hero has fallen");
    }

    /// <summary>Plays the lines of a walk.</summary>
    public void Walk(string lines)
    {
        var script = InputScript.Parse(lines, LabelTexts.TextOf, UrlScheme.UrlSchemeReceiver.Receive);
        for (int frame = 1; !script.Walk!.IsOver; frame++)
        {
            script.Feed(frame);
            Step();
        }
        if (script.Walk.Failure is not { } failure) return;
        IEnumerable<string> buttons = Engine.Ui.ShownObjects.Pressable().Select(Engine.Ui.ShownObjects.Describe);
        throw new InvalidOperationException($"{failure}\nIn {Scenes.Active.Name} these could be tapped: {string.Join(", ", buttons)}");
    }

    public void Dispose()
    {
        try
        {
            Application.TellQuit();
            Stage.Dispose();
        }
        finally
        {
            Servers.Dispose();
            Relay.Dispose();
            Lounges.Dispose();
            WebSocket.Transport = _socketsBefore;
            WebRequest.Transport = _webBefore;
            Datagrams.Transport = _datagramsBefore;
            _data.Dispose();
        }
    }

    private static BattleStage Started(Action<BattleStage> start)
    {
        var stage = new BattleStage();
        try
        {
            start(stage);
            return stage;
        }
        catch
        {
            stage.Dispose();
            throw;
        }
    }

    private static int IdOf(string hero) => KyMasterDataHero.GetRecordByShortName(hero)!.id;

    /// <summary>Writes a bot over a loaded row of the table.</summary>
    /// <returns>the row's id; 0 for a seat that stays empty</returns>
    private static int Seat(Bot[] team, int place, int rowId)
    {
        if (place >= team.Length) return 0;
        Bot bot = team[place];
        KyMasterDataSingleBotRecord row = KyMasterDataSingleBot.Instance.GetRecordById(rowId)!;
        row.hero_id = IdOf(bot.Hero);
        row.ai_lv = bot.Level;
        if (bot.Cards is [int a, int b, int c, int d]) (row.card1_id, row.card2_id, row.card3_id, row.card4_id) = (a, b, c, d);
        if (bot.CardLevel > 0) row.card1_lv = row.card2_lv = row.card3_lv = row.card4_lv = bot.CardLevel;
        return rowId;
    }
}
