using common;
using Engine;
using Main;
using Main.Abatar;
using Main.Battle;
using Main.Battle.Custom;
using Main.Battle.Rank;
using Main.CacheData;
using Main.Common;
using Main.Shop;
using message;
using Vandrix;

namespace Game.Tests;

/// <summary>Screens that lie below another one while something happens to them.</summary>
public sealed class CoveredScreenTests
{
    private const packet.Result Refusal = packet.Result.ERROR_MATCHING_ROOM_NOT_PERMITTED;

    private static MainContentViewManager Screens => MainContentViewManager.Instance;
    private static MainViewArgs Args => MainViewArgs.Instance;

    private static readonly Dictionary<string, (Action<RoomVisit> Open, Action<RoomVisit> Refuse)> s_screens = new()
    {
        ["competition room, start shown"] = (OpenCompetition, static visit => visit.Walk("until Start/Close")),
        ["competition room, server refuses"] = (OpenCompetition, HoldInQueue),
        ["team room, matching begins"] = (OpenTeam, static visit => visit.Walk("tap ArenaRoom/Start")),
        ["team room, server refuses"] = (OpenTeam, static visit => visit.Refuse<ReqLeaveArenaRoom>(Refusal)),
        ["custom room, server refuses"] = (OpenCustomRoom, static visit => visit.Refuse<ReqLeaveCustomRoom>(Refusal)),
        ["queue, server refuses"] = (OpenQueue, static visit => visit.Refuse<ReqLeaveRankMatching>(Refusal)),
        ["hero, costume on its way"] = (OpenHero, static _ => ChangeCostume()),
        ["hero, server refuses"] = (OpenHero, HoldCostumeBack),
    };

    private static IEnumerable<string> Names => s_screens.Keys;

    /// <summary>
    /// There a refusal changes nothing: the screen goes, and has to leave everything in order. The screen stack logs an error for one
    /// that still refuses, which fails any test and the monkey.
    /// </summary>
    [Test]
    public void What_can_refuse_to_be_left_leaves_nothing_behind_when_all_are_closed([ValueSource(nameof(Names))] string name)
    {
        (Action<RoomVisit> open, Action<RoomVisit> refuse) = s_screens[name];
        using var visit = new RoomVisit();
        open(visit);
        MainContentView screen = Screens.CurrentView!;
        refuse(visit);
        Cover(visit, screen);
        FooterMenu.Instance.OnClickCloseMenuClose();
        visit.Walk("gone MenuShop\nwait 60");
        while (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        visit.Wait(2);
        Assert.That((Screens.ViewStack.Count, MainControl.Instance.IsBlocking()), Is.EqualTo((0, false)));
        open(visit);
        Assert.That(Screens.CurrentView, Is.EqualTo(screen), "it opens once more");
    }

    [Test]
    public void Room_that_has_gone_meanwhile_is_not_come_back_to([Values] bool isTeam, [Values] bool isHost, [Values] bool isConnectionLost)
    {
        using var visit = new RoomVisit();
        if (isTeam) OpenTeam(visit);
        else OpenCustomRoom(visit);
        (Args.ArenaRoomHost, Args.CustomRoomHost) = (isHost && isTeam, isHost && !isTeam);
        MainContentView room = Screens.CurrentView!;
        Cover(visit, room);
        visit.Wait(2);
        if (isConnectionLost)
        {
            Network.WebSocket.ObservableSocket.Close();
            visit.Walk("until @MAIN.TX_ARENA_WAITING_MSG_01\nwait 15\ntap ButtonOk\nwait 30");
        }
        else
        {
            visit.Push(isTeam
                ? new PshArenaRoom { type = PshArenaRoom.EventType.EVENT_JOIN_MATCHING, roomId = 12, hostId = RoomVisit.Me }
                : new PshCustomRoom { type = PshCustomRoom.EventType.EVENT_DELETE, roomId = 12, userId = RoomVisit.OwnerId });
            visit.Wait(3);
            if (isTeam) Screens.BackwardView();
            visit.Wait(2);
        }
        Assert.That(Screens.ViewStack, Does.Not.Contain(room));
        Assert.That(Screens.CurrentView, Is.Not.EqualTo(room));
    }

    [Test]
    public void Team_is_not_left_waiting_by_a_host_who_plays_the_tutorial()
    {
        using var visit = new RoomVisit();
        OpenTeam(visit);
        bool hasLeft = false;
        visit.On<ReqLeaveArenaRoom>(_ =>
        {
            hasLeft = true;
            return new ResLeaveArenaRoom();
        });
        KyConfigMenueWindow.Instance.GetComponentsInChildren<KyConfigMenuContentBattleTutorial>(includeInactive: true)[0].OnButton();
        visit.Wait(1);
        Assert.That(hasLeft, Is.True);
    }

    /// <summary>A login on another device closes the room before that is known here.</summary>
    [Test]
    public void Who_has_logged_in_elsewhere_is_told_so_when_his_room_closes()
    {
        using var visit = new RoomVisit();
        OpenTeam(visit);
        visit.RefusesAll = packet.Result.ERROR_INVALID_TICKET;
        visit.Push(new PshArenaRoom { type = PshArenaRoom.EventType.EVENT_DELETE, roomId = 12 });
        visit.Walk("until @NETWORK.ERROR_INVALID_TICKET");
        Assert.Throws<InvalidOperationException>(() => visit.Walk("until @MAIN.TX_ARENA_WAITING_MSG_01 within 5"));
    }

    private static void Cover(RoomVisit visit, MainContentView screen)
    {
        Collector.Screen<ShopMenuView>().Show();
        for (int i = 0; i < 60 && Screens.CurrentView == screen; i++) visit.Step();
    }

    private static void OpenCompetition(RoomVisit visit)
    {
        visit.Begin(CompetitionState.STATE_RECRUIT, 4);
        visit.Open();
    }

    private static void OpenTeam(RoomVisit visit)
    {
        (Args.RankMatchMode, Args.ArenaRoomHost) = (RankMatchMode.NORMAL, true);
        Collector.Screen<ArenaRoomView>().Show();
        Await<ArenaRoomView>(visit);
        const PshArenaRoom.EventType Join = PshArenaRoom.EventType.EVENT_JOIN;
        visit.Push(new PshArenaRoom { type = Join, roomId = 12, userId = RoomVisit.Me, hostId = RoomVisit.Me });
    }

    private static void OpenCustomRoom(RoomVisit visit)
    {
        Args.CustomRoomHost = true;
        Collector.Screen<CustomRoomView>().Show();
        Await<CustomRoomView>(visit);
        const PshCustomRoom.EventType Join = PshCustomRoom.EventType.EVENT_JOIN;
        visit.Push(new PshCustomRoom { type = Join, roomId = 12, userId = RoomVisit.Me, hostId = RoomVisit.Me });
    }

    private static void OpenQueue(RoomVisit visit)
    {
        Args.RankMatchMode = RankMatchMode.NORMAL;
        Collector.Screen<WaitingRankMatch>().Show();
        Await<WaitingRankMatch>(visit);
    }

    private static void OpenHero(RoomVisit visit)
    {
        Args.ConfirmHeroId = ObservableUserData.User!.mainHeroId;
        Collector.Screen<HeroProfileView>().Show();
        Await<HeroProfileView>(visit);
    }

    private static void HoldInQueue(RoomVisit visit)
    {
        visit.Walk("tap Start/Close\ngone Start");
        visit.Wait(8);                                  // he is in the queue by then
        visit.Refuse<ReqLeaveCompeBattle>(Refusal);
    }

    private static void HoldCostumeBack(RoomVisit visit)
    {
        ChangeCostume();
        visit.Refuse<ReqSetHeroList>(Refusal);
        visit.Wait(3);
    }

    private static void ChangeCostume() => Collector.Screen<HeroProfileView>().m_Variation.Items[1].m_Button.Click.Raise();

    private static void Await<T>(RoomVisit visit) where T : MainContentView
    {
        for (int i = 0; i < 20 && Screens.CurrentView is not T; i++) visit.Wait(0.5f);
        visit.Wait(2);
        Assert.That(Screens.CurrentView, Is.InstanceOf<T>());
    }
}
