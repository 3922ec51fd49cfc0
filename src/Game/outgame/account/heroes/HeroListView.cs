using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Account.Hero;

/// <summary>The screen on which the player chooses the main hero. The server learns of the choice when it is left.</summary>
public sealed class HeroListView : MainContentView
{
    /// <summary>Two heroes who greet each other in a way of their own, when the one follows the other.</summary>
    private const int FirstOfPair = (int)MASTER_HERO_ID.GN_MG00, SecondOfPair = (int)MASTER_HERO_ID.LR00;
    private const int ChosenVoices = 81, SecondOfPairVoices = 101;

    public TextLabel txtName = null!, txtSkillName = null!, txtSkillInfo = null!, txtAbilityName = null!, txtAbilityInfo = null!;
    public Image imgHero = null!, imgTypeIcon = null!;
    public TextLabel txtAttack = null!, txtGuard = null!, txtLife = null!;
    public Image imgAttack = null!, imgGuard = null!, imgLife = null!;
    public Button btnCustom = null!, btnPelupelu = null!, btnImage = null!;

    /// <summary>The player has medals for this hero.</summary>
    public SceneObject btnCustomBadge = null!;
    public HeroListPanel heroListPanel = null!;

    private readonly CompositeDisposable disposables = [];
    private int preTempMainHeroId, tmpMainHeroId;
    private bool isVareriEffect;

    /// <summary>The home screen is to play the pair's effect.</summary>
    public bool IsVareriEffect => isVareriEffect;

    /// <summary>The stand-in's row for a hero that the table lacks.</summary>
    private KyMasterDataHeroRecord Chosen =>
        KyMasterDataHero.GetById(tmpMainHeroId) ?? KyMasterDataHero.GetById(KyMasterDataHero.FAIL_SAFE_HERO_ID)!;

    /// <param name="isFromList">the page is told that it was opened from a hero that the player lacks</param>
    public static void OpenIllustration(KyMasterDataHeroRecord hero, bool isFromList)
    {
        MainViewArgs.Instance.ConfirmHeroId = hero.Id;
        string url = KyMasterDataText.GetText(TEXT_GROUP_INDEX.HERO, hero.illust_url);
        if (url.Length == 0) return;
        if (isFromList) url += (url.Contains('?') ? "&" : "?") + KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HERO_ILLUST_URL_ADD_PARAM);
        MainControl.Instance.SimpleHtmlWindow.OpenHeroIllustrationView(url);
    }

    public void ResetVareriEffect() => isVareriEffect = false;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            Load<KyMasterDataHero>(), Load<KyMasterDataHeroChallenge>(), Load<KyMasterDataHeroLevel>(),
            Load<KyMasterDataCardSkill>(), Load<KyMasterDataHeroMedal>(),
            LoadText(TEXT_GROUP_INDEX.HERO), LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableUserData.GetHero(true), ObservableUserData.GetUserMedal(true))
        .ThenShow(() =>
        {
            MainViewArgs.Instance.ConfirmHeroId = tmpMainHeroId = preTempMainHeroId = ObservableUserData.User!.mainHeroId;
            SetSelectHeroData();
            SetHeroListData();
        });

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        SetSelectHeroData();
        SetHeroListData();
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview) =>
        tmpMainHeroId == ObservableUserData.User!.mainHeroId ? base.OnBackButton(preview) : Send(isLeaving: true);

    public IObservable<bool> SaveHero() =>
        tmpMainHeroId == ObservableUserData.User!.mainHeroId ? Observable.Return(true) : Send(isLeaving: false);

    public void SelectHero(int heroId)
    {
        if (heroId == tmpMainHeroId) return;
        preTempMainHeroId = tmpMainHeroId;
        MainViewArgs.Instance.ConfirmHeroId = tmpMainHeroId = heroId;
        SetSelectHeroData();
        foreach (HeroListPanelItem item in heroListPanel.DataSource) item.isMain = item.hero.Id == heroId;
        heroListPanel.UpdateItems();
    }

    public void SetSelectHeroData()
    {
        KyMasterDataHeroRecord hero = Chosen;
        disposables.Clear();
        txtName.Text = hero.Name;
        disposables.Add(imgHero.ShowLoaded(hero.UiManMenu()));
        disposables.Add(imgTypeIcon.ShowLoaded(hero.UiIcon()));
        ShowSkill(hero.skill_id, txtSkillName, txtSkillInfo);
        ShowSkill(hero.passive_id, txtAbilityName, txtAbilityInfo);

        KyMasterDataUtility.HeroParam values = KyMasterDataUtility.GetHeroParam(hero.id);
        txtAttack.Text = $"{values.Attack:f2}";
        txtGuard.Text = $"{values.Defence:f2}";
        txtLife.Text = $"{values.Life:f2}";
        new KyMasterDataCard.CardParam { Attack = values.Attack, Defence = values.Defence, Life = values.Life }
            .Fill(vdx_Param_All_ID.HOME_HERO_PARAM_MAX, imgAttack, imgGuard, imgLife);

        btnPelupelu.SceneObject.SetActive(hero.PvUrl.Length > 0);
        btnCustom.Interactable = hero.Id == tmpMainHeroId;
        btnCustomBadge.SetActive(ObservableUserData.UserMedalInfos.Get(tmpMainHeroId) is { count: > 0 });
    }

    public void SetHeroListData() => heroListPanel.DataSource = [.. KyMasterDataHero.GetRecordListForDisplay().Select(hero =>
        new HeroListPanelItem { hero = hero, heroInfo = ObservableUserData.Hero.Get(hero.Id), isMain = hero.Id == tmpMainHeroId })];

    /// <summary>The next screen is about the hero on the board, whosever page the player has read last.</summary>
    public void ConfirmShownHero() => MainViewArgs.Instance.ConfirmHeroId = tmpMainHeroId;

    public void ScrollToMainHero() => heroListPanel.ScrollTo(Math.Max(0, heroListPanel.DataSource.FindIndex(static item => item.isMain)));

    protected override void StartStep()
    {
        base.StartStep();
        btnCustom.Click.Add(ConfirmShownHero);
        btnPelupelu.Click.Add(() => WebView.OpenInBrowser(Chosen.PvUrl));
        btnImage.Click.Add(() => OpenIllustration(Chosen, isFromList: false));
        OnViewComplate.Add(ScrollToMainHero);
    }

    protected override void DestructionStep() => disposables.Dispose();

    private static void ShowSkill(int id, TextLabel name, TextLabel info)
    {
        KyMasterDataCardSkillRecord? skill = KyMasterDataCardSkill.Instance.GetRecordById(id);
        name.Text = skill?.Name() ?? "";
        info.Text = skill?.Info() ?? "";
    }

    private IObservable<bool> Send(bool isLeaving)
    {
        int preMainHeroId = ObservableUserData.User!.mainHeroId;
        return ObservableSocket.Request(new message.ReqSetHeroList { mainHeroId = tmpMainHeroId })
            .SelectMany(_ => ChangeHomeHero(isLeaving))
            .Select(hero =>
            {
                hero.ChangeHeroVisibility(false);
                FooterMenu.Instance.HomeView.PlayVoiceGroupId = Follows(SecondOfPair, FirstOfPair) ? SecondOfPairVoices : ChosenVoices;
                if (isLeaving) isVareriEffect = Follows(FirstOfPair, SecondOfPair);
                return true;
            });

        bool Follows(int hero, int former) => tmpMainHeroId == hero && (preTempMainHeroId == former || preMainHeroId == former);
    }

    private IObservable<World.Hero> ChangeHomeHero(bool isHideLoading)
    {
        ObservableUserData.User!.mainHeroId = tmpMainHeroId;
        MainControl.Instance.PlayerInfo().UpdateView();
        int costume = ObservableUserData.Hero.Get(tmpMainHeroId)?.costumeNo ?? 0;
        return World.HeroManager.Instance.ChangeCurrentHomeHero(tmpMainHeroId, costume, isHideLoading, false);
    }
}
