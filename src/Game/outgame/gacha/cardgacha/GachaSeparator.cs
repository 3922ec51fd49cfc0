/*
 * Fills a heading with the name and the icon of its gacha, whose master record must exist.
 */
namespace Main.Abatar.CardGacha;

/// <summary>A heading between the card gachas.</summary>
public sealed class GachaSeparator : Component
{
    public TextLabel separatorName = null!, infomation = null!;
    public Image iconImage = null!;

    public void SetData(int id, Sprite? icon)
    {
        separatorName.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.GACHATEXT, KyMasterDataCardGacha.GetRecordById(id)!.name_id);
        infomation.Text = "";
        iconImage.Sprite = icon;
        // Without a sprite the image is switched off.
        iconImage.Enabled = icon != null;
    }
}
