/*
 * Keeps one player's card up to date. SetPlayer fills in what seldom changes, such as name, face
 * and deck, and FrameStep then reads gauges, values and cool-downs from the player. The m_shown
 * fields remember what the labels say, so a text is rebuilt only when its number changes. Pictures
 * arrive through callbacks, and those for face and deck pass through WhileItIs, which drops one
 * that comes after the card has changed hands. Turning the toggle on passes the choice to
 * KyBattleGuiBattleWatch.
 */
using System.Globalization;

namespace Vandrix;

/// <summary>A watched player's card: name, face, gauges, values, and the deck with its cool-downs.</summary>
public sealed class KyBattleGuiReplayPlayerInfo : Component
{
    private const int MostStars = 11, NotShown = -1;

    public TextLabel PlayerNameText = null!, LevelText = null!, AttackText = null!, DefenceText = null!, MaxHpText = null!;
    public Image HeroIconImage = null!, AttributeImage = null!, PowerImage = null!, HpImage = null!;
    public SceneObject AttackUpObject = null!, AttackDownObject = null!, DefenceUpObject = null!, DefenceDownObject = null!;

    /// <summary>None on the card of the chosen player.</summary>
    public Toggle? tglSelected;

    /// <summary>One of each for every card of the deck. A tween lets its card blink while it cools down.</summary>
    public Image[] CardImages = [], CardRarities = [];
    public AlphaTween[] CardTweenAlphas = [];
    public TextLabel[] CardCooldown = [];

    /// <summary>Shown with a player, and without one.</summary>
    public SceneObject[] PlayerParams = [], NoDataParams = [];

    /// <summary>What the labels say now; the cool-downs in tenths of a second.</summary>
    private readonly int[] m_shownTenths = new int[KyGameDefine.CARD_DECK_SLOT_NUM];
    /// <summary>
    /// Starting at -1 instead of 0 makes sure that a first value of 0 is written to its label too.
    /// </summary>
    private int m_shownLevel = NotShown, m_shownAttack = NotShown, m_shownDefence = NotShown, m_shownMaxHp = NotShown;
    private EAttributeType m_shownAttribute;
    private KyBattlePlayer? player;

    public int GroupId => player?.m_groupId ?? 0;
    public int GroupIndex => player is null ? -1 : player.GroupIndex;

    /// <summary>Tenths are cut off, not rounded.</summary>
    public static string _getCdTimeString(float seconds)
    {
        // 3.97 seconds give 39 tenths and the text 3.9; 0.05 seconds give 0.0.
        int tenths = (int)(seconds * 10);
        return string.Create(CultureInfo.InvariantCulture, $"{tenths / 10}.{tenths % 10}");
    }

    public void SetPlayer(KyBattlePlayer? player)
    {
        this.player = player;
        PlayerParams.SetActive(player is not null);
        NoDataParams.SetActive(player is null);
        if (tglSelected != null) tglSelected.Enabled = player is not null;
        if (player is null) return;
        PlayerNameText.Text = player.GetName();
        UpdateFaceIcon();
        for (int slot = 0; slot < CardImages.Length; slot++) ShowCard(slot, player.GetCardReal(slot)?.MdCardRecordLink);
        // Forces the cool-down texts to be written anew for this player. FrameStep runs at once so
        // that values of the former player need not linger until the next frame.
        Array.Fill(m_shownTenths, NotShown);
        FrameStep();
    }

    /// <summary>A card is only ever chosen; it goes off when another one is.</summary>
    public void SetSelected(bool value)
    {
        if (value && tglSelected != null) tglSelected.IsOn = true;
    }

    public void UpdateFaceIcon()
    {
        if (player is not null) KyBattleGuiResourceHolder.GetHeroDeckIcon(HeroFaces.NameOf(player), WhileItIs(player, HeroIconImage));
    }

    protected override void CreationStep()
    {
        if (tglSelected != null) tglSelected.ValueChanged.Add(OnToggle);
        SetPlayer(player);
    }

    protected override void FrameStep()
    {
        // Without a linked hero there is nothing to read, so the gauges and labels keep what they
        // last showed.
        if (player is null || !player.IsHeroControllerLinked()) return;
        KyBattleHero body = player.m_heroLink;
        PowerImage.FillAmount = player.m_battlePlayerSkillGauge.GetFillRatio();
        HpImage.FillAmount = body.GetRatioHp();
        ShowAttribute(player.GetCurrentEquipAttribute());
        ShowNumber(LevelText, ref m_shownLevel, player.GetHeroLevel());
        ShowNumber(MaxHpText, ref m_shownMaxHp, body.MaxHp);

        KyBattleHeroReal totals = player.m_battleHeroReal;
        int attack = Buffed(body, totals.TotalAttack, EBuffDebuffPotencyType.Attack, AttackUpObject, AttackDownObject);
        int defence = Buffed(body, totals.TotalDefense, EBuffDebuffPotencyType.Defence, DefenceUpObject, DefenceDownObject);
        ShowNumber(AttackText, ref m_shownAttack, attack);
        ShowNumber(DefenceText, ref m_shownDefence, defence);
        // m_shownTenths has one entry for each deck slot, so CardCooldown must not be longer than
        // CARD_DECK_SLOT_NUM.
        for (int slot = 0; slot < CardCooldown.Length; slot++) ShowCooldown(slot, player.GetCooldownTime(slot));
    }

    private static void ShowNumber(TextLabel label, ref int shown, int value)
    {
        if (value == shown) return;
        shown = value;
        label.Text = $"{value}";
    }

    /// <summary>The value with its buffs, and the mark for the way in which they have changed it.</summary>
    private static int Buffed(KyBattleHero body, float plain, EBuffDebuffPotencyType kind, SceneObject up, SceneObject down)
    {
        int value = (int)KyBattleUtility.CalcBuffDebuffParam(plain, body.GetBuffDebuffList(), kind);
        // Both sides are cut to whole numbers, so the mark agrees with the number shown: 250.2
        // raised to 250.9 stays 250 and gets no mark, while 251.0 gets the one for up.
        up.SetActive(value > (int)plain);
        down.SetActive(value < (int)plain);
        return value;
    }

    /// <summary>A picture may come when the card shows somebody else.</summary>
    private Action<Sprite?> WhileItIs(KyBattlePlayer? asker, Image image) => sprite =>
    {
        // The asker is fixed when the picture is requested, but player is read when it arrives:
        // requested for A and given to B meanwhile, the card ignores A's picture.
        if (player == asker) image.ShowSprite(sprite);
    };

    private void ShowCard(int slot, KyMasterDataCardRecord? card)
    {
        CardImages[slot].SceneObject.SetActive(card is not null);
        if (card is null) return;
        KyBattleGuiResourceHolder.GetCard(card.file, WhileItIs(player, CardImages[slot]));
        // Star counts outside 1 to 11 take the nearest picture: 0 asks for 1, 14 asks for 11.
        KyBattleGuiResourceHolder.GetCardRarity(Math.Clamp(card.star_max, 1, MostStars), WhileItIs(player, CardRarities[slot]));
    }

    private void ShowAttribute(EAttributeType attribute)
    {
        if (attribute == m_shownAttribute) return;
        m_shownAttribute = attribute;
        KyBattleGuiResourceHolder.GetCardAtrributeSprite(attribute, AttributeImage.ShowSprite);
    }

    private void ShowCooldown(int slot, float seconds)
    {
        bool isCooling = seconds > 0;
        // The label's Enabled doubles as the memory of the last state, so this runs when a
        // cool-down starts or ends. Alpha goes back to 1 because the tween may stop in the middle
        // of a blink.
        if (isCooling != CardCooldown[slot].Enabled)
        {
            CardCooldown[slot].Enabled = CardTweenAlphas[slot].Enabled = isCooling;
            CardImages[slot].SetAlpha(1);
        }
        int tenths = (int)(seconds * 10);
        if (!isCooling || tenths == m_shownTenths[slot]) return;
        m_shownTenths[slot] = tenths;
        CardCooldown[slot].Text = _getCdTimeString(seconds);
    }

    private void OnToggle(bool isOn)
    {
        if (!isOn || player is null) return;
        KyBattleGuiBattleWatch.SetSelectedPlayer(GroupId, GroupIndex);
        KyBattleGuiBattleWatch.SetCameraSwitching();
    }
}
