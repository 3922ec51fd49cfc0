using Main.Common;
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
        (txtName.Text, txtID.Text, txtInfo.Text) = (card.Name(), card.id.ToString(), card.Info());
        txtAttribute.Text = (MASTER_CARD_ID)card.attr_type switch { TYPE_FIRE => "火", TYPE_WATER => "水", TYPE_NATURE => "土", _ => "" };
        txtType.Text = TypeOf(item.skill);
        m_frame.Show(card);
        btnSubmit.GetComponent<ChosenLook>()!.Show(manager.ChosenCard == card.id);
        disposables.Add(imgCard.ShowLoaded(KyMasterDataCard.Instance.GetFileById(card.id)));
    }

    protected override void CreationStep() => btnSubmit.Click.Add(() => manager.SetCard(Item.card.id, imgCard.Sprite));

    /// <summary>Nothing for other kinds: the row has shown another card before.</summary>
    private static string TypeOf(KyMasterDataCardSkillRecord? skill) => (MASTER_CARD_ID?)skill?.skill_state switch
    {
        STATE_SPECIALATTACK => "スペシャル",
        STATE_PASSIVE => "パッシブ",
        STATE_FRONTATTACK00 => "前攻",
        STATE_FRONTATTACK01 => "範攻",
        STATE_AREAATTACK => "周攻",
        STATE_LONGATTACK => "遠攻",
        STATE_TELEPORT => "瞬移",
        STATE_TELEPORT_ATTACK => "瞬攻",
        STATE_SUPPORT => "サポート",
        STATE_GUARD => "ガード",
        STATE_SET => "設置",
        _ => "",
    };
}
