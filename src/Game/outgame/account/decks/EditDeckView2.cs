using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using structure;
using static Main.CacheData.ObservableMasterData;

namespace Main.Account.DeckEdit;

/// <summary>The player's decks and cards. Edits go into the cached decks at once, and to the server when the screen is left.</summary>
public sealed partial class EditDeckView2 : MainContentView
{
    public BtnScrollToTop btnScrollToTop = null!;
    public DeckButtonList scrollableDeckButtonList = null!;

    /// <summary>Where in the row of decks the edited one is to stand.</summary>
    public float autoScrollTarget;
    public DeckIconList deckIconList = null!;
    public Button btnDeckIconList = null!, btnTrial = null!, btnFilter = null!, btnWebView = null!;
    public Image m_deckIcon = null!;
    public UiEvent webView = new();
    public DeckCardList deckCardPanel = null!;
    public DeckParamPanel deckParam = null!;
    public CardEditWindow1 cardEditWindow1 = null!;
    public CardList cardList = null!;
    public TextLabel txtOpenCardCnt = null!, txtTotalCardCnt = null!;
    public SceneObject objDragInfo = null!;
    public Abatar.CardGacha.CardInfoView cardInfoView = null!;
    public DeckList.DeckView m_deckList = null!;
    public FilterButtonCheckMark m_FilterButtonCheckMark = new();

    /// <summary>The screen is drawn anew when the player comes back to it.</summary>
    [NotInTemplate] public bool reDrawCardList;

    private readonly SerialDisposable m_iconLoad = new();
    private int currentDeckIndex, tmpNewCardCnt;

    public bool ReDrawCardList { set => reDrawCardList = value; }

    public DeckInfo GetEditedDeckInfo() => ObservableUserData.Deck.Get(currentDeckIndex)!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        deckIconList.Init();
        return Streams.WhenAll(
                Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(),
                Load<KyMasterDataCard>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataCardSkill>(),
                LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.MAIN),
                ObservableUserData.GetCard(true), ObservableUserData.GetDeck(true))
            .ThenShow(Prepare);
    }

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        if (reDrawCardList) SetData();
        reDrawCardList = false;
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        if (tmpNewCardCnt != ObservableUserData.DeckNewCardIdList.Count) KySave.SaveHomeNewCardId(ObservableUserData.DeckNewCardIdList);
        return SaveDeck();
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        objDragInfo.SetActive(false);
        if (visible) this.CallAfterOneFrame(() => scrollableDeckButtonList.ScrollTo(currentDeckIndex, autoScrollTarget));
    }

    public void SetData()
    {
        scrollableDeckButtonList.SetData(currentDeckIndex);
        deckCardPanel.SetData(currentDeckIndex);
        deckParam.SetData(currentDeckIndex);
        cardList.SetData(currentDeckIndex);
        ShowDeckIcon();
        if (cardEditWindow1.IsOpen())
            cardEditWindow1.SetData(GetEditedDeckInfo().SlotCards()[cardEditWindow1.m_CardIndex], cardEditWindow1.m_CardIndex);
        txtOpenCardCnt.Text = $"{cardList.OwnCardCount}";
        txtTotalCardCnt.Text = $"{cardList.DisplayCardCount}";
        m_FilterButtonCheckMark.Show(ObservableUserData.CardFilter.IsEnable);
    }

    public void UpdateDeckIndex(int deckIndex)
    {
        if (deckIndex == currentDeckIndex) return;
        currentDeckIndex = deckIndex;
        SetData();
        btnScrollToTop.StartScrollToTop();
    }

    public void UpdateDeckButtonList() => scrollableDeckButtonList.UpdateItems();

    /// <summary>A card has grown.</summary>
    public void UpdateCard(int cardId)
    {
        cardList.UpdateCardListRow();
        deckCardPanel.SetData(currentDeckIndex);
        deckParam.SetData(currentDeckIndex);
        if (cardEditWindow1.m_CardId == cardId) cardEditWindow1.UpdateData();
    }

    public void ClickCardAtDeck(int cardIndex, int cardId)
    {
        cardEditWindow1.Show(cardId, cardIndex);
        if (cardEditWindow1.IsOpen()) cardList.CloseCardEditWindow();
    }

    public void OnClickCardAtCardList(int cardId, bool cardEditWindowIsActive, float cardEditWindowHeight)
    {
        cardList.UpdateOtherRow(cardId, cardEditWindowIsActive, cardEditWindowHeight);
        if (cardEditWindow1.IsOpen()) cardEditWindow1.Close();
    }

    /// <summary>Puts each of two cards of the deck into a slot.</summary>
    public void ChangeDeckCardPosition(int aCardId, int aCardIndex, int bCardId, int bCardIndex)
    {
        DeckInfo deck = GetEditedDeckInfo();
        deck.SetSlot(aCardIndex, aCardId);
        deck.SetSlot(bCardIndex, bCardId);
        deckCardPanel.SetData(currentDeckIndex);
        if (cardEditWindow1.m_CardId == aCardId) cardEditWindow1.SetData(aCardId, aCardIndex);
        else if (cardEditWindow1.m_CardId == bCardId) cardEditWindow1.SetData(bCardId, bCardIndex);
    }

    public void ShowCardSpeck(int cardId)
    {
        MainViewArgs.Instance.CardId = cardId;
        cardInfoView.Show();
    }

    /// <summary>For the long press on a card, which has handed it over already.</summary>
    public void ShowHeldCard() => cardInfoView.Show();

    public void ShowChangeCard(int cardId) =>
        WindowsManager.Instance.Show<ChangeDeckCard, (int, int), bool>((currentDeckIndex, cardId), RedrawIf);

    /// <summary>The list of all decks marks the main deck, which is to be the one that is edited.</summary>
    public void ShowDeckList()
    {
        SetMainDeck(currentDeckIndex);
        m_deckList.Show();
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnDeckIconList.Click.Add(() =>
        {
            deckIconList.SetCancelButtonSize(CachedRectTransform);
            deckIconList.Open(GetEditedDeckInfo().iconNo);
        });
        deckIconList.OnChangeDeckIcon.Add(SetDeckIcon);
        btnTrial.OnClickUnique(_ => SaveDeck().HoldTaps().Subscribe(_ => StartTrial(), static _ => { }).BindTo(this)).BindTo(this);
        btnFilter.OnClickUnique(_ => WindowsManager.Instance.Show<CardFilter, bool>(RedrawIf)).BindTo(this);
        btnWebView.OnClickUnique(_ => webView.Raise()).BindTo(this);
        Manager.OnViewChangedAsObservable().Subscribe(view => m_isEditing = view == this || Manager.ViewStack.Contains(this)).BindTo(this);
        OnViewComplate.Add(static () => HomeTransitionEffect.Instance.HideEffect(-1));
    }

    protected override void DestructionStep()
    {
        m_iconLoad.Dispose();
        if (m_isEditing) DropEdits();
    }

    private void Prepare()
    {
        MainViewArgs.Instance.ShowCardImage = true;
        MainViewArgs.Instance.HideCardImage = true;
        TakeAsSaved();
        tmpNewCardCnt = ObservableUserData.DeckNewCardIdList.Count;
        currentDeckIndex = m_savedDeckNo;
        SetData();
        reDrawCardList = false;
    }

    private void RedrawIf(bool hasChanged)
    {
        if (hasChanged) SetData();
    }

    private void SetDeckIcon(int iconNo)
    {
        GetEditedDeckInfo().iconNo = iconNo;
        scrollableDeckButtonList.SetDeckIcon(currentDeckIndex, iconNo);
        ShowDeckIcon();
    }

    private void ShowDeckIcon() =>
        m_iconLoad.Disposable = m_deckIcon.ShowLoaded(KyMasterDataUtility.DeckIconPath(GetEditedDeckInfo().iconNo));

    private void StartTrial()
    {
        Manager.SetBlocking(true);
        World.HeroManager.Instance.DestroyCurrentHomeHero();
        int heroId = ObservableUserData.User!.mainHeroId;
        int costume = ObservableUserData.Hero.Get(heroId)?.costumeNo ?? 0;
        KyGameStatus status = KyGameStatus.Instance;
        status.battleMode = KyGameStatus.EBattleMode.Trial;
        status.trialGame = new(heroId, costume, ObservableUserData.BattleDeck(currentDeckIndex), KySceneNameDefine.Main);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }

    /// <summary>Tells that the list is filtered.</summary>
    [TemplateRecord]
    public sealed class FilterButtonCheckMark
    {
        public Image m_Image = null!;
        public Color m_ColorFilterEnable, m_ColorFilterDisable;

        public void Show(bool isFiltered) => m_Image.Color = isFiltered ? m_ColorFilterEnable : m_ColorFilterDisable;
    }
}
