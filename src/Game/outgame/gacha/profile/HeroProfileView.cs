/*
 * Shows one hero on the home stage and lets the player change its costume. BeforeDisplay loads the
 * data, Prepare fills the screen for the hero in MainViewArgs, and the model is changed under a
 * transition effect that Arrive takes away. Wear changes the cached record and the model at once,
 * while the server is told by ChangeHeroProc, which OnBackButton runs before Leave.
 * m_isLoadingHero and m_isClosing keep costume changes and leaving from overlapping.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;
using Main.World;
using Network.WebSocket;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Abatar;

/// <summary>One of the player's heroes on the stage, with its costumes and medals. When the screen is left it is the main hero.</summary>
public sealed partial class HeroProfileView : MainContentView
{
    public const string CAMERA_GACHA_TO_MEDAL = "ch_cam_anim_menu_gacha_to_medal00";
    public const string CAMERA_MEDAL_TO_GACHA = "ch_cam_anim_menu_medal_to_gacha00";

    /// <summary>From the hero's arrival until the flash begins to go.</summary>
    private const float SettleSeconds = 0.5f;

    public Reference m_Reference = new();
    public Profile m_Profile = new();
    public Variation m_Variation = new();
    public Medal m_Medal = new();
    public Button m_Return = null!;
    public float transitionDuration = 0.6f;

    /// <summary>The model's load, and those of the pictures that <see cref="UpdateTop"/> shows.</summary>
    private readonly CompositeDisposable disposables = [], m_pictures = [];
    /// <summary>
    /// m_OldCostumeNo is the costume that ChangeHeroProc takes the server to know: the one worn at
    /// Prepare, or the last one sent with success.
    /// </summary>
    private int m_HeroId, m_OldCostumeNo;
    private KyMasterDataHeroRecord m_HeroRecord = null!;
    private bool m_isLoadingHero, m_isClosing;

    private static HomeUtil Home => MainControl.Instance.HomeUtil;
    private static Hero HomeHero => HeroManager.Instance.currentHomeHero;

    /// <summary>Looked up each time: an answer may have put another record in its place.</summary>
    private HeroInfo m_HeroInfo => ObservableUserData.Hero.Get(m_HeroId)!;

    public override bool UseMainArgs() => true;

    /// <summary>
    /// If the player doesn't have the hero, the Where lets nothing through and Prepare isn't
    /// reached, since m_HeroInfo would be null there. Prepare must come before the model change,
    /// which reads m_HeroId and the costume.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            Load<KyMasterDataHero>(), Load<KyMasterDataHeroVariation>(), Load<KyMasterDataHeroChallenge>(),
            Load<KyMasterDataHeroLevel>(), Load<KyMasterDataCardSkill>(), Load<KyMasterDataHeroMedal>(),
            LoadText(TEXT_GROUP_INDEX.MAIN), LoadText(TEXT_GROUP_INDEX.HERO),
            ObservableUserData.GetHero(true), ObservableUserData.GetUserMedal(true), ObservableUserData.GetHeroMedal(true),
            m_Reference.LoadMedalImage(), Home.MainCameraAnimationLoadAsObservable(CAMERA_GACHA_TO_MEDAL, uiBlock: false))
        .Where(static _ => ObservableUserData.Hero.Get(MainViewArgs.Instance.ConfirmHeroId) is not null)
        .Do(_ => Prepare(MainViewArgs.Instance.ConfirmHeroId))
        .SelectMany(_ => HomeTransitionEffect.Instance.ShowAndWaitEffect(transitionDuration, null, isForce: true))
        .SelectMany(_ => HeroManager.Instance.ChangeCurrentHomeHero(m_HeroId, m_HeroInfo.costumeNo, false, true))
        .SelectMany(static _ => Streams.Timer(SettleSeconds))
        .Select(static _ => Arrive());

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        // Where the player can stay, a press during a load or an earlier close is refused, and a
        // failed request stops the leaving. Where not, the press waits for the model, and a failed
        // request is passed over so that the screen closes all the same.
        bool canStay = CanStay(preview);
        if (canStay && (m_isLoadingHero || m_isClosing)) return Observable.Return(false);
        // Keeps Wear from changing the costume while it is being sent; AtEnd clears it, and so
        // does Prepare.
        m_isClosing = true;
        return AwaitHero()
            .SelectMany(_ => canStay ? ChangeHeroProc() : ChangeHeroProc().Catch(Observable.Return(Unit.Default)))
            .SelectMany(_ => HomeTransitionEffect.Instance.ShowAndWaitEffect(transitionDuration, null, isForce: true))
            .SelectMany(static _ => Home.MainCameraAnimationLoadAsObservable(CAMERA_MEDAL_TO_GACHA, uiBlock: false))
            .Select(_ => Leave())
            .AtEnd(() => m_isClosing = false);
    }

    public void UpdateTop()
    {
        // Drops the picture loads of the last pass before new ones are added, so they don't pile
        // up with each costume.
        m_pictures.Clear();
        m_Profile.m_TextName.Text = m_HeroRecord.Name;
        m_Profile.m_TextVariation.Text = m_HeroRecord.VariationName(m_HeroInfo.costumeNo);
        m_pictures.Add(m_Profile.m_TypeIcon.ShowLoaded(m_HeroRecord.UiIcon()));
        foreach (HeroVariationIcon icon in m_Variation.Items)
            icon.m_Cursor.Enabled = icon.m_Arrow.Enabled = icon.CostumeNo == m_HeroInfo.costumeNo;
        // Medals belong to a costume, so the slots are redrawn with every change of it.
        foreach (Medal.Item slot in m_Medal.m_Items) ShowMedal(slot);
    }

    public void LoadHeroModel(int variationNo)
    {
        SetLoading(true);
        // Disposes of the earlier load's subscription, so that its end can't report the new load
        // as finished. Success and failure both unlock the screen.
        disposables.Clear();
        disposables.Add(HeroManager.Instance.ChangeCurrentHomeHero(m_HeroId, variationNo, false, true)
            .Subscribe(_ => SetLoading(false), _ => SetLoading(false)));
    }

    /// <summary>Tells the server that this is the main hero, in the costume that it wears, unless it knows.</summary>
    public IObservable<Unit> ChangeHeroProc()
    {
        int costume = m_HeroInfo.costumeNo;
        // Both must match: a hero in its old costume is still sent if it isn't the main hero yet.
        if (costume == m_OldCostumeNo && ObservableUserData.User!.mainHeroId == m_HeroId) return Observable.Return(Unit.Default);
        var request = new message.ReqSetHeroList { mainHeroId = m_HeroId };
        request.variationlist.Add(new() { heroId = m_HeroId, variationNo = costume });
        return ObservableSocket.Request(request).Do(_ =>
        {
            // Noted only after the answer, so a failed request leaves the old values and the next
            // call sends again.
            m_OldCostumeNo = costume;
            MainViewArgs.Instance.ConfirmHeroId = ObservableUserData.User!.mainHeroId = m_HeroId;
        }).AsUnit();
    }

    protected override void StartStep()
    {
        base.StartStep();
        // The screen's opening tweens wait as long as the transition takes to cover the stage.
        foreach (Tweener tween in TweensOf(FadeType.FOWARD_IN).Concat(TweensOf(FadeType.BACKWARD_IN))) tween.Delay = transitionDuration;
        // Done once, since the slots are fixed; the costume icons are built anew by Prepare at
        // each display.
        PrepareSlots();
        BtnBack2BtnOther = true;
        m_Return.Click.Add(Back);
        OnViewGo.Add(() => KyTutorialManager.Introduce(TutorialId.TUTORIAL_ID_HOME_HERO_CUSTOM, this));
        Manager.BlockInput.ClickOnBlock.Subscribe(_ => SkipMedalChangeAnimation()).BindTo(this);
    }

    /// <summary>
    /// The player can scroll the row at any time, so the arrows are worked out afresh each frame.
    /// </summary>
    protected override void FrameStep() => m_Variation.UpdateArrows();

    protected override void DestructionStep()
    {
        disposables.Dispose();
        m_pictures.Dispose();
    }

    private static bool Arrive()
    {
        Home.MainCameraAnimationLoadAndBlend(CAMERA_GACHA_TO_MEDAL);
        Home.TrgSelected();
        HomeTransitionEffect.Instance.HideEffect(-1);
        return true;
    }

    private bool Leave()
    {
        disposables.Clear();
        HomeHero.SetAdjustPositionInCustomView(false);
        Home.MainCameraAnimationBlend(CAMERA_MEDAL_TO_GACHA);
        HomeHero.ResetReserveVoice();

        MainControl main = MainControl.Instance;
        // ChangeHeroProc has run by now, so unless its request failed the main hero is the one on
        // this screen. Reaction07 plays only for BM00, and only if it wears the same costume as
        // before.
        bool isReacting = main.IsBM00SpecialReaction && ObservableUserData.User!.mainHeroId == (int)MASTER_HERO_ID.BM00;
        if (isReacting && main.Bm00BeforeCostumeNo == m_HeroInfo.costumeNo) HomeHero.PlayAnimation(Animator.StringToHash("Reaction07"));
        HomeTransitionEffect.Instance.HideEffect(-1);
        return true;
    }

    private void Prepare(int heroId)
    {
        // Comes first, because m_HeroInfo looks the record up by this id.
        m_HeroId = heroId;
        m_HeroRecord = KyMasterDataHero.GetById(heroId)!;
        m_OldCostumeNo = m_HeroInfo.costumeNo;
        m_isClosing = false;
        autoChangeToggleForceOff = true;

        // The screen can be displayed again for another hero, so the icons of the last display are
        // removed first.
        foreach (HeroVariationIcon icon in m_Variation.Items) Destroy(icon.SceneObject);
        m_Variation.Items.Clear();
        foreach (int costume in KyMasterDataHeroVariation.Instance.GetVariationList(heroId)) AddCostume(costume);
        // Needs the new icons in Items, as it sets the cursor on the worn costume.
        UpdateTop();
        int worn = m_Variation.Items.FindIndex(icon => icon.CostumeNo == m_OldCostumeNo);
        m_Variation.SetupScrollPosition(m_Variation.Items.Count, worn);
    }

    private void AddCostume(int costume)
    {
        HeroVariationIcon icon = Copy(m_Variation.m_DefaultItem, m_Variation.m_ItemParent);
        icon.CostumeNo = costume;
        // Costumes that the player doesn't have are listed too, but can't be tapped.
        icon.m_Button.Interactable = m_HeroInfo.costumeList.Contains(costume);
        icon.m_Button.Click.Add(() => Wear(costume));
        icon.m_FaceIcon.ShowLoaded(m_HeroRecord.UiGameDeck(costume)).BindTo(icon);
        icon.SceneObject.SetActive(true);
        m_Variation.Items.Add(icon);
    }

    private void Wear(int costume)
    {
        if (m_isLoadingHero || m_isClosing || costume == m_HeroInfo.costumeNo) return;
        // Written to the record before the redraw, because UpdateTop, the medal slots and the
        // medal request all read the costume from there.
        m_HeroInfo.costumeNo = costume;
        LoadHeroModel(costume);
        UpdateTop();
    }

    /// <summary>
    /// Looks once a frame until the load has ended, then gives a single value; with no load running
    /// it gives one at once.
    /// </summary>
    private IObservable<Unit> AwaitHero() =>
        m_isLoadingHero ? Streams.EveryFrame.Where(_ => !m_isLoadingHero).Take(1).AsUnit() : Observable.Return(Unit.Default);

    private void SetLoading(bool isLoading)
    {
        m_isLoadingHero = isLoading;
        // The back button is off while the model loads, and comes back even if the load fails.
        m_Return.Interactable = !isLoading;
    }
}
