using Boot;
using structure;

namespace Vandrix;

/// <summary>The hero and the deck to try out. They are kept from one start to the next.</summary>
public sealed partial class KyBootSceneManager
{
    private const string HeroKey = "boot_hero", CostumeKey = "boot_costume", CardKey = "boot_card";
    private static readonly int[] s_usualCards = [100001, 100002, 120001, 120002];

    public Button m_heroButton = null!;
    public Button[] m_cardButton = [];

    /// <summary>The shade behind the open window; a tap on it closes that.</summary>
    public BlockInput m_windowBack = null!;
    public HeroList m_heroList = null!;
    public CardList m_cardList = null!;
    public BootWindow m_heroWindow = null!, m_cardWindow = null!;
    public HeroStage m_heroStage = null!;

    /// <summary>A card's id is 0 until one is picked.</summary>
    private readonly BattleDeckInfo m_deck = new() { card1 = new(), card2 = new(), card3 = new(), card4 = new() };

    /// <summary>The slot for which the card list is open.</summary>
    private int m_cardIdx;

    /// <summary>The hero's id, 0 until one is picked, and its costume.</summary>
    private int m_heroIdx, m_costumeIdx;
    private bool m_isPickRestored;

    /// <summary>Who would play now.</summary>
    public (int HeroId, int Costume) ChosenHero => (m_heroIdx != 0 ? m_heroIdx : KyMasterDataHero.FAIL_SAFE_HERO_ID, m_costumeIdx);

    /// <summary>The card in the slot for which the list is open.</summary>
    public int ChosenCard => CardIn(m_cardIdx);

    private bool IsPickShown => m_isPickRestored && m_heroStage.IsReady;

    /// <summary>The card of a slot for which none was picked.</summary>
    public static int UsualCard(int slot) => s_usualCards[slot];

    /// <param name="sprite">none when the row's picture has not arrived yet</param>
    public void SetHero(int heroId, int cosNo, Sprite? sprite)
    {
        m_heroWindow.Close();
        (m_heroIdx, m_costumeIdx) = (heroId, cosNo);
        Preferences.SetInt(HeroKey, heroId);
        Preferences.SetInt(CostumeKey, cosNo);
        ShowHero(sprite);
    }

    /// <inheritdoc cref="SetHero"/>
    public void SetCard(int cardId, Sprite? sprite)
    {
        m_cardWindow.Close();
        Slot(m_cardIdx).cardId = cardId;
        Preferences.SetInt(CardKey + (m_cardIdx + 1), cardId);
        ShowCard(m_cardIdx, sprite);
    }

    private void WirePickers()
    {
        m_heroButton.Click.Add(PickHero);
        foreach ((int slot, Button button) in m_cardButton.Index()) button.Click.Add(() => PickCard(slot));
        m_windowBack.ClickOnBlock.Subscribe(static _ => Main.Windows.WindowsManager.Instance.PressBackKey()).BindTo(this);
    }

    private void PickHero()
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = true;
        m_heroWindow.Open();
        m_heroList.ShowChosen(ChosenHero.HeroId);
    }

    private void PickCard(int slot)
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = true;
        m_cardIdx = slot;
        m_cardWindow.Open();
        m_cardList.ShowChosen(ChosenCard, slot);
    }

    /// <summary>What the tables no longer have counts as not picked.</summary>
    private void RestorePick()
    {
        if (KyMasterDataHero.GetById(Preferences.GetInt(HeroKey)) is { } hero)
        {
            int costume = Preferences.GetInt(CostumeKey);
            (m_heroIdx, m_costumeIdx) = (hero.id, hero.VariationList.Contains(costume) ? costume : 0);
        }
        ShowHero(null);
        for (int slot = 0; slot < m_cardButton.Length; slot++)
        {
            Slot(slot).cardId = KyMasterDataCard.Instance.GetRecordById(Preferences.GetInt(CardKey + (slot + 1)))?.id ?? 0;
            ShowCard(slot, null);
        }
        m_isPickRestored = true;
    }

    private void FillGaps()
    {
        m_heroIdx = ChosenHero.HeroId;
        for (int slot = 0; slot < s_usualCards.Length; slot++) Slot(slot).cardId = CardIn(slot);
    }

    private void ShowHero(Sprite? sprite)
    {
        if (KyMasterDataHero.GetById(ChosenHero.HeroId) is not { } hero) return;
        m_heroButton.GetComponent<HeroPlate>()!.Show(hero, m_costumeIdx, sprite);
        m_heroStage.Show(hero, m_costumeIdx);
    }

    private void ShowCard(int slot, Sprite? sprite)
    {
        if (KyMasterDataCard.Instance.GetRecordById(CardIn(slot)) is { } card)
            m_cardButton[slot].GetComponent<CardSlot>()!.Show(card, sprite);
    }

    private int CardIn(int slot) => Slot(slot).cardId != 0 ? Slot(slot).cardId : s_usualCards[slot];

    private CardInfo Slot(int slot) => (slot switch { 0 => m_deck.card1, 1 => m_deck.card2, 2 => m_deck.card3, _ => m_deck.card4 })!;
}
