using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Sns;
using Main.Windows;

namespace Main.Battle;

/// <summary>What the screens on the way into a battle share.</summary>
public static class BattleMenuUtility
{
    public static bool ArenasAdmitAudience => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ARENA_ROOM_AUDIENCE_PARAM).param1 > 0;

    private static bool HasFreeSlot => ObservableUserData.EmptyTimeRewardSlot() > 0;

    /// <summary>Shows the screen if a reward would find a slot, or the player battles all the same. One value: whether it does.</summary>
    public static IObservable<bool> ConfirmTimeRewardSlot(MainContentView nextView) =>
        ConfirmTimeRewardSlotBeforeJoinBattleByRoomId().Do(goesOn =>
        {
            if (goesOn) nextView.Show();
        });

    public static IObservable<bool> ConfirmTimeRewardSlotBeforeJoinBattleByRoomId() => Observable.Create<bool>(observer =>
    {
        void Answer(bool goesOn)
        {
            observer.OnNext(goesOn);
            observer.OnCompleted();
        }

        if (HasFreeSlot) Answer(true);
        else WindowsManager.Instance.Show<NoDataSlot, bool>(Answer);
        return Disposable.Empty;
    });

    /// <summary>Shows the screen if a reward would find a slot, and else tells why not.</summary>
    public static bool WarnningTimeRewardSlot(MainContentView nextView, bool twoOn2)
    {
        if (!WarnningTimeRewardSlotBeforeJoinBattleByRoomId(twoOn2)) return false;
        nextView.Show();
        return true;
    }

    public static bool WarnningTimeRewardSlotBeforeJoinBattleByRoomId(bool twoOn2)
    {
        if (HasFreeSlot) return true;
        WindowsManager.Instance.Show<NoDataSlot2, bool>(twoOn2);
        return false;
    }

    /// <summary>Nothing is shown for an empty address, or a picture that cannot be had.</summary>
    public static void LoadWebTexture(string url, RawImage imgWeb, LayoutElement layout)
    {
        imgWeb.Enabled = false;
        if (url.Length > 0) imgWeb.ShowFromWeb(url, layout).BindTo(imgWeb);
    }

    /// <summary>The next battle is played with these.</summary>
    public static void ChooseMainHeroAndDeck()
    {
        structure.User user = ObservableUserData.User!;
        MainViewArgs args = MainViewArgs.Instance;
        args.HeroId = user.mainHeroId;
        args.VariationNo = ObservableUserData.Hero.Get(user.mainHeroId)?.costumeNo ?? 0;
        args.DeckIndex = user.mainDeckNo;
    }

    /// <summary>The player is nobody's host and nobody's audience.</summary>
    public static void ForgetRoles()
    {
        MainViewArgs args = MainViewArgs.Instance;
        args.arenaRoomHost = false;
        args.custmoRoomHost = false;
        args.JoinRoomAsAudience = false;
        args.audienceCanWatchUserSet = null;
    }

    /// <summary>Tells why the server has refused.</summary>
    internal static void Explain(Exception error) => OutgameDialogManager.Instance.ShowInfomationDialog(error, onTapCallback: null);

    /// <summary>Writes onto the cover of a closed entry from which rank on it is open.</summary>
    internal static void TellOpeningRank(SceneObject cover, structure.BattleRank rank) =>
        cover.GetComponentsInChildren<TextLabel>(includeInactive: true)[0].Text =
            string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_BATTLE_MENU_OPENS_AT), rank.RankLabel());
}
