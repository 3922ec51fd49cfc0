using System.Numerics;
using System.Reactive.Linq;
using Engine.Ui;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: the game as the program runs it, from the home scene on.</summary>
internal static class WholeGame
{
    private const int FramesPerPopup = 45;
    private const string Reserve = "LoginRewardGet/Reserve";

    private static readonly string[] s_boxes =
        ["@BATTLE.TX_BATTLE_UI_REWARD_NONE", "@BATTLE.TX_BATTLE_UI_REWARD_NO_SLOT", "GameCallBattleReward(Clone)"];
    private static readonly string[] s_waysOn = ["Results/Next", "Results/Home", "Results/Exit"];

    public static bool IsAtHome => Scenes.Active.Name == KySceneNameDefine.Main && CanTap("ButtonBattle");
    public static bool IsFighting => KyBattleController.IsGameRunning;
    public static KyBattleManagerBase Manager => KyBattleManagerSwitcher.battleManager!;
    public static bool IsAnybodyFighting =>
        Manager.AllPlayerList.Exists(static hero => hero.TargetObj != null || hero.Hero.IsAnyAttacking());
    public static KyBattleHeroControl Own => Manager.GetPlayerHero(Seat.UserId)!;

    /// <summary>The winner, who holds each land, and each player's kills and deaths: the same text on all clients of a battle.</summary>
    public static string Outcome => string.Join(' ',
    [
        $"winner={KyBattleController.WinnerGroupId}",
        $"lands={string.Concat(KyBattleController.GetAllLandPoint()!.Select(static land => $"{land.GroupId},"))}",
        .. KyBattlePlayerManager.Players.OrderBy(static player => player.m_id)
            .Select(static player => $"{player.m_id}:{player.GetKillCount()}/{player.GetDeathCount()}"),
    ]);

    public static KyNetworkManager RelayClient => SceneObject.Find("Relay")!.GetComponent<KyNetworkManager>()!;

    /// <summary>The bytes of all datagrams that have been sent and received.</summary>
    public static long Traffic => RelayClient.UdpInfo() is [_, var sent, _, var received] ? sent + received : 0;

    public static int ObjectCount
    {
        get
        {
            List<Transform> all = SceneObject.FindAll<Transform>(includeInactive: true);
            return all.Count;
        }
    }

    public static void Open()
    {
        Scenes.First = KySceneNameDefine.Main;
        Scenes.Load(KySceneNameDefine.Main);
    }

    public static string SignUp(string name) => $"""
        tap Agree
        tap LinkAccount/Cancel
        tap NameField
        type {name}
        tap Submit
        tap SetSail within 1500
        """;

    /// <summary>What the list of grounds calls the one whose pieces lie in a file.</summary>
    public static string TitleOfGround(string file) =>
        KyMasterDataStageMakerStage.Instance.GetRecordList().First(row => Path.GetFileName(row.map_data_file) == file).Name;

    /// <summary>Once a frame: goes back from whatever the home shows first.</summary>
    public static bool HasPassedPopups()
    {
        if (Time.FrameCount % FramesPerPopup != 0 || Scenes.Active.Name != KySceneNameDefine.Main || Seat.IsWalking) return false;
        if (ObservableUserData.User is null) return false;
        if (IsAtHome) return true;
        Seat.BeginWalk(CanTap(Reserve) ? $"tap {Reserve}" : "key Escape");
        return false;
    }

    /// <summary>Once a frame: goes on from whatever panel the result shows.</summary>
    public static bool HasPassedResults()
    {
        if (Scenes.Active.Name is KySceneNameDefine.Main or Boot.DirectLounge.Scene) return true;
        if (Time.FrameCount % FramesPerPopup == 0 && !Seat.IsWalking && Array.Find(s_waysOn, CanTap) is { } button)
            Seat.BeginWalk($"tap {button}");
        return false;
    }

    /// <summary>Whether the battle has brought one, and why not.</summary>
    public static bool IsToldOfBox => Array.Exists(s_boxes, static words => ShownObjects.Find(words, LabelTexts.TextOf).Count > 0);

    public static bool CanTap(string name) =>
        ShownObjects.Find(name, LabelTexts.TextOf).Exists(static found => ShownObjects.ObstacleOf(found) is null);

    /// <summary>Asks for a ranked match without the menus. The home leads into the battle when it is found.</summary>
    public static void SeekMatch() =>
        ObservableSocket.Request(new ReqUser { userId = Seat.UserId })
            .Select(static answer => new ReqJoinRankMatching { heroId = answer.user!.mainHeroId, deckNo = answer.user.mainDeckNo })
            .SelectMany(static request => ObservableSocket.Request(request))
            .Subscribe(static _ => { }, static error => Log.Uncaught(error));

    /// <summary>The computer plays the own hero.</summary>
    public static void AutoPlay(bool isOn = true) => KyBattlePlayerManager.SetIsEnableBattleHeroAiMyself(isOn);

    /// <summary>Of all heroes, by their users' ids.</summary>
    public static Dictionary<int, Vector3> Places() =>
        Manager.AllPlayerList.ToDictionary(static hero => hero.UserId, static hero => hero.Transform.Position);

    /// <summary>What this client sees of a hero: where it stands, where it ought to, and what it does.</summary>
    public static string Describe(int userId)
    {
        KyBattleHeroControl hero = Manager.GetPlayerHero(userId)!;
        string effects = string.Join(' ', hero.Hero.GetBuffDebuffList().Select(static effect => effect.Effect));
        string target = hero.TargetObj == null ? "nobody" : hero.TargetObj.Name;
        return $"{hero.Name} ({hero.BattlePlayer.m_userType}) at {hero.Transform.Position:0.00}, "
            + $"{(hero.Hero.IsGround() ? "on the ground" : "in the air")}, "
            + $"told {hero.Copy.ToldPlace:0.00} going {hero.RemoteSpeed:0.00}, expected {hero.Copy.ExpectedPlace:0.00}, "
            + $"in {hero.State.Row?.state} for {target}, {hero.Hero.Hp} hp, effects: {effects}";
    }

    /// <summary>The user ids of the heroes that this client runs.</summary>
    public static int[] HeroesRun() =>
        [.. Manager.AllPlayerList.Where(static hero => hero.IsLocalPlayer).Select(static hero => hero.UserId).Order()];
}
