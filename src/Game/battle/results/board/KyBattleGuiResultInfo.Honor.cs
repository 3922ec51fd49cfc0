using Main.CacheData;
using message;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The second view, in which others are followed, praised or blamed, and the request that tells the server.</summary>
public sealed partial class KyBattleGuiResultInfo
{
    private ERequestState m_requestState;

    public enum ERequestState { None, Requesting, Complete }

    private static bool IsCustomStage => KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;

    private bool IsStageLiked => m_resultStageMakerStage != null && m_resultStageMakerStage.IsGood;

    public static void CheckOverflowFollow()
    {
        if (IsValid) Instance._checkOverflowFollow();
    }

    /// <summary>Praises all, or takes all praise back.</summary>
    public void OnClickLikeIt()
    {
        bool isAnyGood = Array.Exists(m_resultInfoPlayerList, static row => row.IsPushedGood);
        foreach (KyBattleGuiResultInfoPlayer row in m_resultInfoPlayerList)
        {
            if (isAnyGood) row.ClearPushedGood();
            else row.OnButtonGood();
        }
    }

    /// <summary>Marks all to be followed, or none.</summary>
    public void OnClickFollow()
    {
        bool isAnyMarked = Array.Exists(m_resultInfoPlayerList, static row => row.IsPushedFollow);
        foreach (KyBattleGuiResultInfoPlayer row in m_resultInfoPlayerList)
        {
            if (isAnyMarked) row.ClearPushedFollow();
            else row.OnButtonFollow();
        }
        _checkOverflowFollow();
    }

    private static bool _canFollow(KyBattleGuiResultInfoPlayer row) => row.CanBeFollowed;

    private static void ForgetFollows()
    {
        ObservableUserData.Follow.Clear();
        ObservableUserData.FollowId.Clear();
    }

    private void OpenHonor()
    {
        foreach (KyBattleGuiResultInfoPlayer row in m_resultInfoPlayerList) row.OpenResultHonor();
        foreach (Transform heading in m_goSubTitle.Transform.Children) heading.SceneObject.SetActive(false);

        bool isWatched = KyBattleController.IsReplayOrSpectate();
        bool ratesStage = !isWatched && IsCustomStage;
        bool canPraise = !isWatched && !KyBattleController.IsCustomBattle
            && Array.Exists(m_resultInfoPlayerList, static row => row.CanBeHonored);
        if (isWatched)
        {
            Show(m_btnResultNext, false);
            Show(m_btnResultExit, true);
        }
        Show(m_btnResultLikeIt, canPraise && !ratesStage);
        Show(m_btnResultFollow, Array.Exists(m_resultInfoPlayerList, _canFollow) && !ratesStage);
        Show(m_resultStageMakerStage, ratesStage);
        if (ratesStage && m_resultStageMakerStage != null) m_resultStageMakerStage.Show();
        m_resultViewState = EResultViewState.Honor;
    }

    /// <returns>the player may follow as many as are marked; otherwise the warning is shown</returns>
    private bool _checkOverflowFollow()
    {
        structure.User? user = KyGameStatus.Instance.user;
        int marked = 0;
        foreach (KyBattleGuiResultInfoPlayer row in m_resultInfoPlayerList)
            if (row.IsPushedFollow) marked++;
        bool fits = marked == 0 || (user?.followNum ?? 0) + marked <= KyGameUtility.GetFollowLimit(user?.followerNum ?? 0);
        m_twtgtFollowLimit.SetIsTargetActive(!fits);
        if (!fits) m_twgrpFollowLimit.Play(true);
        return fits;
    }

    private bool NeedsHonorRequest()
    {
        if (KyGameStatus.Instance.user is null) return false;
        if (!KyBattleController.IsMulti()) return IsReplay && Array.Exists(m_resultInfoPlayerList, static row => row.IsPushedFollow);
        return !KyBattleController.IsCustomBattle
            || Array.Exists(m_resultInfoPlayerList, row => row.IsPushedFollow || row.IsPushedGood || row.IsPushedBad || IsStageLiked);
    }

    private void SendHonor()
    {
        List<structure.User> followed = [];
        ReqRegistHonor request = MakeHonorRequest(followed);
        m_requestState = ERequestState.Requesting;
        ObservableSocket.Request(request).Subscribe(_ =>
        {
            m_requestState = ERequestState.Complete;
            NoteFollows(followed);
        }, _ => m_requestState = ERequestState.Complete).BindTo(this);
    }

    private ReqRegistHonor MakeHonorRequest(List<structure.User> followed)
    {
        KyGameStatus.BattleRoom? room = KyGameStatus.Instance.battleRoom;
        bool isOnline = KyBattleController.IsMulti();
        var request = new ReqRegistHonor
        {
            isCustom = !isOnline || KyBattleController.IsCustomBattle,
            battleType = isOnline && room is not null ? room.battleType : common.BattleType.BATTLE_TYPE_CUSTOM,
            isStageMaker = IsCustomStage,
            stageId = IsCustomStage ? room?.stageId ?? 0 : 0,
            isStageMakerGood = IsCustomStage && IsStageLiked,
        };
        foreach (KyBattleGuiResultInfoPlayer row in m_resultInfoPlayerList)
        {
            if (row.IsOwn || row.BattlePlayerLink?.m_playerInfoLink is not { user: { } user } player) continue;
            if (row.IsPushedFollow) followed.Add(user);
            if (row.IsPushedGood && !player.isBot) request.goodUserId.Add(user.userId);
            if (row.IsPushedBad && !player.isBot) request.badUserId.Add(user.userId);
        }
        request.followUserId.AddRange(followed.Select(static user => user.userId));
        return request;
    }

    private void NoteFollows(List<structure.User> followed)
    {
        if (KyBattleController.IsReplay()) NoteFollowsOfReplay(followed);
        else if (followed.Count > 0)
        {
            if (KyBattleGuiController.GetBattleResult()?.user is { } after)
                after.followNum = (ObservableUserData.User?.followNum ?? 0) + followed.Count;
            ForgetFollows();
        }
    }

    /// <summary>The board of the next replay comes before any screen would ask the server anew, so the lists are kept up here.</summary>
    private void NoteFollowsOfReplay(List<structure.User> followed)
    {
        followed.RemoveAll(static user => ObservableUserData.IsFollow(user.userId));
        ObservableUserData.User?.followNum += followed.Count;
        if (!m_execAutoReplay)
        {
            ForgetFollows();
            return;
        }
        foreach (structure.User user in followed)
        {
            ObservableUserData.FollowId.Add(user.userId);
            ObservableUserData.Follow.Add(new structure.UserFollowProfile { profile = user.ToProfile() });
        }
    }
}
