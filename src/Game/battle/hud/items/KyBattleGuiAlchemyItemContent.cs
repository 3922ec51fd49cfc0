/*
 * Switches one slot between its icon and its gauge by playing the tweens of one forward and those
 * of the other back. Both methods also set the icon's alpha directly, to 1 for a sprite and 0 for
 * a gauge.
 */
namespace Vandrix;

/// <summary>One slot of the item view: an icon, or a gauge.</summary>
public sealed class KyBattleGuiAlchemyItemContent : Component
{
    [TemplateField(Required = true)] public AlphaTween gaugeAlpha = null!, itemAlpha = null!;
    [TemplateField(Required = true)] public ScaleTween itemScale = null!;
    [TemplateField(Required = true)] public Image gaugeMeterImage = null!, itemImage = null!;

    public void SetSprite(Sprite? sprite)
    {
        itemImage.Sprite = sprite;
        itemImage.Color = itemImage.Color with { A = 1 };
        gaugeAlpha.Play(forward: false);
        itemAlpha.Play();
        itemScale.Play();
    }

    public void SetGaugeValue(float value)
    {
        gaugeMeterImage.FillAmount = value;
        // At 0 the gauge fades out as well, which leaves the slot empty.
        gaugeAlpha.Play(forward: value > 0);
        itemAlpha.Play(forward: false);
        itemScale.Play(forward: false);
        itemImage.Color = itemImage.Color with { A = 0 };
    }
}
