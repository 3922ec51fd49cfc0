using System.Collections;
using System.Reactive.Linq;
using Main.Common;
using Main.Competition;
using structure;
using static Main.Battle.Common.BattleRoomIdView;
using static Vandrix.KyGameStatus;

namespace Main.Battle;

// The menu has come to rest: it leads on to where the player was sent, or shows what the new rank has opened.
public sealed partial class MenuListView
{
    private const string UnlockTemplate = "Home/UI/Battle/BattleMenuUnlock";
    private const float ScrollSeconds = 0.5f;

    public ScrollView m_scroll = null!;

    [NotInTemplate] public bool isShowIdroom, isReturnFromBattle;
    [NotInTemplate] public EMenuDestination menuDestination;

    /// <summary>The rank that the player has just reached; the lowest one for none.</summary>
    [NotInTemplate] public BattleRank justNow;

    private SceneObject? imgBattleMenuUnlock;

    public bool IsShowIdRoom { set => isShowIdroom = value; }
    public EMenuDestination MenuDestination { set => menuDestination = value; }
    public bool IsReturnFromBattle { set => isReturnFromBattle = value; }
    public BattleRank JustNow { set => justNow = value; }

    private void GoToDestination()
    {
        if (isShowIdroom) ShowInvitedRoom();
        else if (menuDestination == EMenuDestination.Challenge) ShowUncovered(singleBattleView);
        else if (menuDestination == EMenuDestination.Replay) ShowUncovered(replayView);
        else if (menuDestination == EMenuDestination.Competition) ShowCompetition();
        else if (menuDestination == EMenuDestination.SeasonShop) ShowUncovered(seasonShopView);
        else if (JustOpened() is var (button, block)) PresentUnlock(button, block);
        menuDestination = EMenuDestination.Top;
        KyGameStatus.Instance.compeRoom = null;
    }

    /// <summary>
    /// The way from a battle lies under a cover, which the screen at its end takes away. Without that screen the menu does.
    /// </summary>
    private void ShowUncovered(MainContentView? view)
    {
        if (view == null)
        {
            HomeTransitionEffect.Instance.HideEffect(-1);
            return;
        }
        Manager.BeforeDisplayAsObservable()
            .Take(1)
            .Where(static isShown => !isShown)
            .Subscribe(static _ => HomeTransitionEffect.Instance.HideEffect(-1))
            .BindTo(this);
        view.Show();
    }

    private void ShowInvitedRoom()
    {
        isShowIdroom = false;
        bool isArena = Args.BattleViewMode == BattleViewMode.ARENA;
        int roomId = isArena ? Args.ArenaRoomId : Args.CustomRoomId;
        if (roomId == NoRoom) return;
        if (Args.IsStageMaker)
        {
            if (KyStageMakerViewManager.IsValid) KyStageMakerViewManager.Instance.ShowSearchRoom(true, roomId);
            return;
        }
        battleRoomIdView.TmpRoomId = roomId;
        if (!isArena) battleRoomIdView.SetBeforeJoinArenaSetting(TimeRewardCheckLevel.None, is2on2: false);
        else if (Args.RankMatchMode == RankMatchMode.NORMAL)
            battleRoomIdView.SetBeforeJoinArenaSetting(TimeRewardCheckLevel.Confirm, is2on2: false);
        else battleRoomIdView.SetBeforeJoinArenaSetting(TimeRewardCheckLevel.Warning, is2on2: Args.ArenaId is > 2000 and < 3000);
        battleRoomIdView.Show();
    }

    private void ShowCompetition()
    {
        if (CompeMenuManager.IsValid && KyGameStatus.Instance.compeRoom is { } room)
            CompeMenuManager.Instance.ShowTop(
                aIsStack: true, room.roomId, common.CompeUserStatus.STATUS_NONE, aIsMoveDirectly: true, isReturnFromBattle);
        else HomeTransitionEffect.Instance.HideEffect(-1);
        isReturnFromBattle = false;
    }

    private (Button Button, SceneObject Block)? JustOpened()
    {
        if (justNow == BattleRank.BATTLE_RANK_F) return null;
        if (justNow == OpeningRankOfArena(twoOn2: false) && enjoymatches[0].ActiveSelf)
            return (enjoyMatchButtonController.Button, enjoymatches[0]);
        if (justNow == OpeningRankOfCompetitions() && compematches[0].ActiveSelf && CompeMenuManager.IsValid)
            return (btnCompe, compematches[0]);
        if (justNow == OpeningRankOfArena(twoOn2: true) && enjoymatches02[0].ActiveSelf)
            return (twoOnTwoButtonController.Button, enjoymatches02[0]);
        return null;
    }

    private void PresentUnlock(Button button, SceneObject block)
    {
        MainContentViewManager screens = Manager;
        screens.SetBlocking(true);
        Streams.FromRoutine(() => PlayUnlock(button, block)).Finally(() =>
        {
            justNow = BattleRank.BATTLE_RANK_F;
            if (imgBattleMenuUnlock != null) imgBattleMenuUnlock.SetActive(false);
            if (screens != null) screens.SetBlocking(false);
        }).Subscribe(static _ => { }, Log.Exception).BindTo(this);
    }

    private IEnumerator PlayUnlock(Button button, SceneObject block)
    {
        if (imgBattleMenuUnlock == null) imgBattleMenuUnlock = Copy(Resources.Load<SceneObject>(UnlockTemplate)!, button.Transform);
        SceneObject unlock = imgBattleMenuUnlock!;
        unlock.Transform.SetParent(button.Transform, false);
        unlock.SetActive(false);

        RectTransform entries = m_scroll.Content!;
        float hidden = MathF.Max(0, entries.Rect.Height - m_scroll.Viewport!.Rect.Height);
        float below = -entries.InverseTransformPoint(block.Transform.Position).Y;
        Vector2 top = entries.AnchoredPosition with { Y = 0 }, shown = top with { Y = Math.Clamp(below, 0, hidden) };
        Tweener scroll = AnchoredPositionTween.Begin(entries.SceneObject, top, shown, ScrollSeconds);
        while (scroll.Enabled) yield return null;

        unlock.SetActive(true);
        Util.HomeUtilBase.PlaySeStatic(Util.SoundSeMain.SE_UI_LEVELUP00);
        yield return new WaitSeconds(unlock.GetComponentsInChildren<Tweener>().Max(static tween => tween.Delay + tween.Duration));
    }
}
