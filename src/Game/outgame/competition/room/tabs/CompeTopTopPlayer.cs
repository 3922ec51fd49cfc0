using System.Reactive.Disposables;

namespace Main.Competition;

/// <summary>Announces for a moment who has just taken the lead.</summary>
public sealed class CompeTopTopPlayer : Component
{
    public TextLabel m_txtPlayerName = null!, m_txtScore = null!;
    public Image m_imgHero = null!;

    /// <summary>Plays whenever the object is shown. At its end the announcement is over.</summary>
    public Tweener m_animation = null!;

    private readonly SerialDisposable m_loads = new();

    public void Init() => SceneObject.SetActive(false);

    public void Play(string aPlayerName, int aHeroId, int aScore)
    {
        Init();
        m_txtPlayerName.Text = aPlayerName.ApplyNgword();
        m_txtScore.Text = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.COMPE_TOP_TOPPLAYER_POINT), aScore);
        m_loads.Disposable = m_imgHero.ShowLoaded(KyMasterDataHero.Instance.GetMenuListImageFileById(aHeroId));
        SceneObject.SetActive(true);
    }

    protected override void CreationStep() => m_animation.Finished.Add(Init);
    protected override void DestructionStep() => m_loads.Dispose();
}
