/*
 * Reports a new battle rank with pictures of the rank below and the rank reached, and, only when
 * IsMostRankUp is set, with what that rank opens. BeforeOpen runs for each opening: it ends the
 * loads of the one before, hides the battle mode block, then lets ShowCards and ShowOpenedMode
 * fill the area. Two of the modes show a web banner, so LoadWebTexture brings their block into
 * view only once the picture has come. The loads are gathered in m_loads, which is cleared at the
 * next opening and disposed with the window.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Sns;
using structure;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>Celebrates a new rank. For the best ever it shows the cards and the kind of battle that open with it.</summary>
public sealed class BattleRankUp : BaseWindow<(BattleRank Rank, bool IsMostRankUp, bool IsMostSeasonRankUp)>
{
    public Image imgRankBefore = null!, imgRankAfter = null!;

    /// <summary>The parent of the two is the whole area of what opens.</summary>
    public SceneObject objUnlockCard = null!, objNoUnlock = null!;

    /// <summary>The parent of each card is hidden when there is none for it.</summary>
    public Image[] imgCard = [], imgCardRank = [], imgNoCard = [];
    public TextLabel txtOpenCardNum = null!;

    /// <summary>Its parent tells of the kind of battle.</summary>
    public TextLabel txtBattleTitle = null!;
    public Image imgBattleCompe = null!;
    public RawImage imgBattleEnjoy = null!;
    /// <summary>
    /// Clear ends the loads but leaves the collection usable for the next opening; after Dispose,
    /// whatever is added is disposed at once.
    /// </summary>
    private readonly CompositeDisposable m_loads = [];

    private SceneObject BattleMode => txtBattleTitle.Transform.Parent!.SceneObject;

    /// <summary>
    /// The tables and texts come first, because BannerOfArena and ShowBattleMode read them. The
    /// empty error handler lets a failed load end quietly with the block still hidden.
    /// </summary>
    public void LoadWebTexture(bool is2on2) => m_loads.Add(Streams
        .WhenAll(
            Load<KyMasterDataArenaEnjoyMatch>(),
            Load<KyMasterDataArenaCustomRule>(),
            Load<KyMasterDataCustomRule>(),
            LoadText(TEXT_GROUP_INDEX.ARENA),
            LoadText(TEXT_GROUP_INDEX.ARENATEXT),
            LoadText(TEXT_GROUP_INDEX.MAIN))
        .SelectMany(_ => BannerOfArena(is2on2))
        .Subscribe(banner =>
        {
            // Title and picture appear together or not at all.
            if (banner == null) return;
            ShowBattleMode(is2on2 ? TX_MAIN_BATTLE_2ON2 : TX_MAIN_BATTLE_UI_ENJOY_BATTLE);
            imgBattleEnjoy.ShowFitted(banner, imgBattleEnjoy.GetComponent<LayoutElement>()!);
        }, static _ => { }));

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((BattleRank Rank, bool IsMostRankUp, bool IsMostSeasonRankUp) item)
    {
        m_loads.Clear();
        m_loads.Add(imgRankBefore.ShowLoaded(item.Rank > BattleRank.BATTLE_RANK_F ? (item.Rank - 1).RankPath() : null));
        m_loads.Add(imgRankAfter.ShowLoaded(item.Rank.RankPath()));
        // ShowOpenedMode may match no rank and then touches none of these, so what an earlier
        // opening showed has to be hidden here.
        imgBattleCompe.Enabled = imgBattleEnjoy.Enabled = false;
        BattleMode.SetActive(false);
        objNoUnlock.Transform.Parent!.SceneObject.SetActive(item.IsMostRankUp);
        if (!item.IsMostRankUp) return;
        ShowCards((int)item.Rank);
        ShowOpenedMode((int)item.Rank);
    }

    protected override void DestructionStep() => m_loads.Dispose();

    private static IObservable<Texture?> BannerOfArena(bool is2on2)
    {
        // An empty sequence completes without a value, so with no current arena the subscriber is
        // not called and the block stays hidden.
        if (KyMasterDataArenaEnjoyMatch.Instance.CurrentArena(is2on2) is not { } arena) return Observable.Empty<Texture?>();
        string address = MainUtility.GetInfomationBannerUrl(TEXT_GROUP_INDEX.ARENA, arena.banner_url);
        return WebTextureCache.Instance.LoadTextureAsObservable(address, false);
    }

    private void ShowCards(int rank)
    {
        // Event cards are left out. The highest star_max comes first, since there may be more
        // cards than slots; cards with equal star_max keep the order of the table.
        List<KyMasterDataCardRecord> cards =
        [
            .. KyMasterDataCard.Instance.GetAllRecords()
                .Where(card => card.get_rank == rank && card.is_event == 0)
                .OrderByDescending(static card => card.star_max),
        ];
        objUnlockCard.SetActive(cards.Count > 0);
        objNoUnlock.SetActive(cards.Count == 0);
        txtOpenCardNum.Text = $"{cards.Count}";
        foreach (Image slot in imgNoCard) m_loads.Add(slot.ShowLoaded(cards.Count == 0 ? KyMasterDataCard.DummyFilePath : null));
        // The label counts all the cards, the slots show only the first ones: with 5 cards and 3
        // slots it reads 5 above the top three, with 2 cards the third slot is hidden. imgCardRank
        // must be at least as long as imgCard.
        for (int i = 0; i < imgCard.Length; i++)
        {
            KyMasterDataCardRecord? card = cards.ElementAtOrDefault(i);
            imgCard[i].Transform.Parent!.SceneObject.SetActive(card is not null);
            m_loads.Add(imgCard[i].ShowLoaded(card?.DeckImage()));
            m_loads.Add(imgCardRank[i].ShowLoaded(card?.ImageRarity()));
        }
    }

    private void ShowOpenedMode(int rank)
    {
        KyMasterDataAllRecord? casual = KyMasterDataAll.GetById(vdx_Param_All_ID.ENJOY_ARENA_PARAM);
        // A missing record makes the right side null, which equals no rank. The branches exclude
        // each other, so a rank that fits several opens only the first.
        if (rank == (int?)KyMasterDataAll.GetById(vdx_Param_All_ID.COMPE_PARAM2)?.param3)
        {
            ShowBattleMode(TX_COMPE_ENTRANCE_TITLE);
            m_loads.Add(imgBattleCompe.ShowLoaded(GetText(TX_COMPE_ENTRANCE_BANNER_NORMAL)));
        }
        else if (rank == (int?)casual?.param1) LoadWebTexture(is2on2: false);
        else if (rank == (int?)casual?.param2) LoadWebTexture(is2on2: true);
    }

    private void ShowBattleMode(TEXT_ID_MAIN title)
    {
        txtBattleTitle.Text = GetText(title);
        BattleMode.SetActive(true);
    }
}
