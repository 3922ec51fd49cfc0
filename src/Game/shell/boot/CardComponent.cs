/*
 * Fills one row of the card list from a CardItem and hands a tap on it to the boot scene's
 * manager. SetData can run many times on the same row, so it sets each label anew, with empty text
 * where nothing fits. CreationStep hooks up the button, and its handler reads whichever item the
 * row holds when tapped.
 */
using Main.Common;
using static Vandrix.KyLanguageDefine;
using static Vandrix.MASTER_CARD_ID;

namespace Boot;

/// <summary>A card with its kind and attribute; a tap puts it into the deck.</summary>
public sealed class CardComponent : CustomListViewItem<CardItem>
{
    public TextLabel txtName = null!, txtType = null!, txtAttribute = null!, txtID = null!, txtInfo = null!;
    public Image imgCard = null!;
    public CardFrame m_frame = null!;
    public Button btnSubmit = null!;
    public KyBootSceneManager manager = null!;

    public override void SetData(CardItem item)
    {
        Item = item;
        KyMasterDataCardRecord card = item.card;
        txtName.Text = card.Name();
        txtID.Text = card.id.ToString();
        txtInfo.Text = card.Info();
        txtAttribute.Text = AttributeOf(card);
        // The skill is null when the card's skill_id finds no record; the null then falls to the
        // default case and clears the label.
        txtType.Text = TypeOf(item.skill);
        m_frame.Show(card);
        // The mark is worked out only here, so a new choice shows once the rows are refilled, as
        // CardList.ShowChosen does through UpdateItems.
        btnSubmit.GetComponent<ChosenLook>()!.Show(manager.ChosenCard == card.id);
        disposables.Add(imgCard.ShowLoaded(KyMasterDataCard.Instance.GetFileById(card.id)));
    }

    /// <summary>
    /// Added here and not in SetData, where each refill would add another handler and one tap would
    /// call SetCard several times.
    /// </summary>
    protected override void CreationStep() => btnSubmit.Click.Add(() => manager.SetCard(Item.card.id, imgCard.Sprite));

    private static string AttributeOf(KyMasterDataCardRecord card) => (MASTER_CARD_ID)card.attr_type switch
    {
        TYPE_FIRE => InEnglish("Fire", "火"),
        TYPE_WATER => InEnglish("Water", "水"),
        TYPE_NATURE => InEnglish("Nature", "土"),
        _ => "",
    };

    /// <summary>Nothing for other kinds: the row has shown another card before.</summary>
    private static string TypeOf(KyMasterDataCardSkillRecord? skill) => (MASTER_CARD_ID?)skill?.skill_state switch
    {
        STATE_SPECIALATTACK => InEnglish("Special", "スペシャル"),
        STATE_PASSIVE => InEnglish("Passive", "パッシブ"),
        STATE_FRONTATTACK00 => InEnglish("Strike", "前攻"),
        STATE_FRONTATTACK01 => InEnglish("Sweep", "範攻"),
        STATE_AREAATTACK => InEnglish("Burst", "周攻"),
        STATE_LONGATTACK => InEnglish("Shot", "遠攻"),
        STATE_TELEPORT => InEnglish("Warp", "瞬移"),
        STATE_TELEPORT_ATTACK => InEnglish("Ambush", "瞬攻"),
        STATE_SUPPORT => InEnglish("Support", "サポート"),
        STATE_GUARD => InEnglish("Guard", "ガード"),
        STATE_SET => InEnglish("Trap", "設置"),
        _ => "",
    };
}
