/*
 * Draws the player's card from the shared user data each time it becomes visible. On the way back
 * from another screen it also asks the server for the player, copies the two follow counts into
 * the shared data and draws again. All picture loads are held in m_loads, so that a new drawing
 * can replace those of the last.
 */
using System.Reactive.Disposables;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Account;

/// <summary>The player's own card.</summary>
public sealed class SNSMyProfileView : MainContentView
{
    public Image imgIcon = null!, imgHero = null!, imgOfficial = null!;
    public TextLabel txtName = null!, txtLevel = null!, followNum = null!, followNumMax = null!, followerNum = null!;
    public Image imgRank = null!;
    private readonly CompositeDisposable m_loads = [];

    public void UpdateView()
    {
        if (ObservableUserData.User is not { } user) return;
        // Clear ends the earlier loads but leaves the collection usable. After Dispose, as in
        // DestructionStep, whatever is added would be disposed at once.
        m_loads.Clear();
        m_loads.Add(imgIcon.ShowLoaded(user.IconPath()));
        m_loads.Add(imgHero.ShowLoaded(user.HeroMenuPath()));
        m_loads.Add(user.SetOfficialIcon(imgOfficial));
        txtName.Text = user.name;
        txtLevel.Text = $"{user.Level()}";
        followNum.Text = $"{user.followNum}";
        // The limit on following depends on the number of followers, so both counts must be
        // current.
        followNumMax.Text = $"{KyGameUtility.GetFollowLimit(user.followerNum)}";
        followerNum.Text = $"{user.followerNum}";
        m_loads.Add(imgRank.ShowLoaded(user.battleRank.RankPath()));
    }

    public override void SetVisible(bool visible)
    {
        if (visible) UpdateView();
        base.SetVisible(visible);
    }

    /// <summary>
    /// A failed request is passed over, and the card keeps the counts it had.
    /// </summary>
    public override void BeforeDisplayOnBack(MainContentView? preview) =>
        ObservableSocket.Request(new ReqUser { userId = ObservableUserData.User!.userId }).Subscribe(answer =>
        {
            if (ObservableUserData.User is not { } own || answer.user is not { } latest) return;
            (own.followNum, own.followerNum) = (latest.followNum, latest.followerNum);
            UpdateView();
        }, static _ => { }).BindTo(this);

    protected override void DestructionStep()
    {
        m_loads.Dispose();
        base.DestructionStep();
    }
}
