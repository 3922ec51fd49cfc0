/*
 * Presents the hero whose id and variation stand in MainViewArgs. BeforeDisplay loads the master
 * data, texts and owned heroes that Fill needs, and Fill runs only once they are there. Fill also
 * reads and then empties ObservableUserData.HeroNewList, which the draw has filled. On the way
 * back, OnBackButton either agrees at once or lets CloseStage fade the reveal out first.
 */
using System.Collections;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using static Main.CacheData.ObservableMasterData;

namespace Main.Abatar.HeroGacha;

/// <summary>Introduces the hero who has just been drawn, and stands on the reveal's stage behind it.</summary>
public sealed class GachaResultView : MainContentView
{
    public Image img00HeroRole = null!;
    public TextLabel txt00HeroName = null!, txt00HeroInfo = null!, txtHeroVariation = null!;
    public TextLabel txtIllustrator = null!, txtCharactorVoice = null!;
    public SceneObject imgNewHero = null!, imgNewVariation = null!;
    public Button btnReturn = null!;
    public HeroGachaSequence? GachaSequence;

    /// <summary>
    /// Setting a new load disposes the former one, so a late icon of an earlier hero cannot replace
    /// the current one.
    /// </summary>
    private readonly SerialDisposable m_roleLoad = new();

    /// <summary>Going back takes the reveal's stage down first.</summary>
    [TemplateField] public bool IsFadeWhenBack { get; set; }

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        MainControl.Instance.PlayerInfo().UpdateView();
        return Streams.WhenAll(
                Load<KyMasterDataHero>(), Load<KyMasterDataHeroChallenge>(), Load<KyMasterDataHeroLevel>(), Load<KyMasterDataCardSkill>(),
                Load<KyMasterDataTicket>(), LoadText(TEXT_GROUP_INDEX.MAIN), LoadText(TEXT_GROUP_INDEX.HERO),
                ObservableUserData.GetHero(useCache: true))
            .ThenShow(_ =>
            {
                Fill(MainViewArgs.Instance);
            });
    }

    /// <summary>
    /// Without the fade the answer is true at once; with it, the answer comes when CloseStage gives
    /// it.
    /// </summary>
    public override IObservable<bool> OnBackButton(MainContentView? preview) =>
        IsFadeWhenBack ? Streams.FromRoutine<bool>((observer, _) => CloseStage(observer)) : Observable.Return(true);

    protected override void StartStep()
    {
        base.StartStep();
        btnReturn.Click.Add(Back);
        BtnBack2BtnOther = true;
    }

    protected override void DestructionStep() => m_roleLoad.Dispose();

    /// <summary>Credits that a hero does not have are left out.</summary>
    private static void ShowCredit(TextLabel label, string name)
    {
        label.Text = name;
        label.ShowParent(name.Length > 0);
    }

    private void Fill(MainViewArgs args)
    {
        // An id without a record falls back to the fail-safe hero, whose record must exist.
        KyMasterDataHeroRecord hero =
            KyMasterDataHero.GetById(args.ConfirmHeroId) ?? KyMasterDataHero.GetById(KyMasterDataHero.FAIL_SAFE_HERO_ID)!;
        txt00HeroName.Text = hero.Name;
        txt00HeroInfo.Text = hero.Info;
        txtHeroVariation.Text = hero.VariationName(args.ConfirmpVariationNo);
        ShowCredit(txtIllustrator, hero.Illust);
        ShowCredit(txtCharactorVoice, hero.Cv);
        // Only the first entry counts, a pair of hero id and costume number: [12, 0] marks a new
        // hero, [12, 3] a new variation, and an empty list neither.
        imgNewHero.SetActive(ObservableUserData.HeroNewList is [[_, 0], ..]);
        imgNewVariation.SetActive(ObservableUserData.HeroNewList is [[_, not 0], ..]);
        // Emptied after both marks are set, or the next hero shown would take over these marks.
        ObservableUserData.HeroNewList.Clear();
        m_roleLoad.Disposable = img00HeroRole.ShowLoaded(hero.UiIcon());
    }

    private IEnumerator CloseStage(IObserver<bool> observer)
    {
        // With no sequence, or with a closing already under way, the answer is false, so a second
        // press does not start the closing twice.
        if (GachaSequence == null || GachaSequence.IsCloseResultViewStarted())
        {
            observer.OnNext(false);
            yield break;
        }
        // The wait below checks for null in each round, so a sequence that goes away during the
        // fade ends the wait, and the answer is still true.
        GachaSequence.StartCloseResultView();
        while (GachaSequence != null && !GachaSequence.IsCloseResultViewFadeEnd()) yield return null;
        observer.OnNext(true);
    }
}
