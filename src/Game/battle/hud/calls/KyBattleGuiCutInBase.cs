/*
 * Puts requests into a queue and shows them one by one. Play enqueues through _request; FrameStep
 * takes the next request when m_playMode is Wait, and Show sets the picture, the name and, by
 * _onPlay, the subclass's part before the tween starts. Run lasts for m_minVisibleTime; after it
 * the banner is not hidden, only open to be replaced. Subclasses can end it earlier with Withdraw.
 */
namespace Vandrix;

/// <summary>
/// A banner with a hero and its player's name. It shows what it is asked for one after another, each for a while at least.
/// </summary>
public abstract class KyBattleGuiCutInBase : YbComponent
{
    public SceneObject m_goRoot = null!;
    public KyUguiTweenGroup m_twGroup = new();
    public Image[] m_imgList = [];
    public TextLabel m_txtUserName = null!;

    protected Queue<CRequest>? m_queue;
    private EPlayMode m_playMode;
    private float m_elapsedTime, m_minVisibleTime;
    private string? m_LastImagePath;

    private enum EPlayMode { Wait, Run }

    public void SetMinVisibleTime(float aTime) => m_minVisibleTime = aTime;

    public void Play(KyBattlePlayer? player, HeroCutInType type, object? userData)
    {
        if (player is not null && m_imgList.Length > 0) _request(player, type, userData);
    }

    protected abstract void _onPlay(CRequest request);

    protected virtual void _request(KyBattlePlayer player, HeroCutInType type, object? userData)
    {
        // A request may come before _onAwake has run, so the queue is made here if it is missing.
        SetUp();
        SceneObject.SetActive(true);
        m_queue!.Enqueue(new CRequest(player, type, userData));
    }

    protected override void _onAwake() => SetUp();

    protected override void FrameStep()
    {
        if (m_playMode == EPlayMode.Run)
        {
            // Unscaled time, so a slowed game does not stretch the banner's stay.
            m_elapsedTime += KyTimer.GetTimer(TIMER.GAME).unscaledDeltaTime;
            if (m_elapsedTime >= m_minVisibleTime) m_playMode = EPlayMode.Wait;
        }
        else if (m_queue!.TryDequeue(out CRequest? request))
        {
            m_elapsedTime = 0;
            m_playMode = EPlayMode.Run;
            Show(request);
        }
    }

    protected override void _onDestroy() => m_queue?.Clear();

    /// <summary>Takes the banner away and is ready for the next one at once.</summary>
    protected void Withdraw()
    {
        m_goRoot.SetActive(false);
        m_twGroup.Stop();
        m_playMode = EPlayMode.Wait;
    }

    private void SetUp()
    {
        // The queue doubles as the mark that this was done: a second call must not throw away
        // waiting requests or hide a banner.
        if (m_queue is not null) return;
        m_queue = new Queue<CRequest>();
        Withdraw();
    }

    private void Show(CRequest request)
    {
        KyBattlePlayer player = request.BattlePlayerLink;
        ShowPicture(KyBattleGuiResourceHolder.GetCutInSpritePath(request.CutInType, player.HeroFile, player.CostumeNo, player.m_id));
        m_txtUserName.Text = player.GetName();
        _onPlay(request);
        m_twGroup.Play(true);
        m_goRoot.SetActive(true);
    }

    private void ShowPicture(string path)
    {
        // The same picture is neither hidden nor asked for again.
        if (path == m_LastImagePath) return;
        m_LastImagePath = path;
        foreach (Image image in m_imgList) image.Enabled = false;
        KyBattleGuiResourceHolder.GetCutInSprite(path, sprite =>
        {
            // A sprite that arrives late is dropped when another path has been asked for since: if
            // A is answered after B was requested, A is not shown.
            if (path != m_LastImagePath) return;
            foreach (Image image in m_imgList) image.ShowSprite(sprite);
        });
    }

    /// <param name="UserData">the land, when one was captured</param>
    protected sealed record CRequest(KyBattlePlayer BattlePlayerLink, HeroCutInType CutInType, object? UserData);
}
