/*
 * Keeps one picture hidden from awake until SetIsEnable(true) shows it and plays the entrance
 * tweens forward. SetSprite only swaps the picture, so it neither shows a hidden image nor repeats
 * the entrance.
 */
namespace Vandrix;

/// <summary>A hero's picture that makes an entrance whenever it is shown.</summary>
public sealed class KyBattleGuiDeckHeroImage : YbComponent
{
    public Image? m_img;
    public Tweener[] m_twListApear = [];

    public void PlayTweenApear(bool aIsForward) => KyGameUtility.PlayTweenListBegining(m_twListApear, aIsForward);

    public void SetSprite(Sprite? aSprite)
    {
        if (m_img != null) m_img.Sprite = aSprite;
    }

    public void SetIsEnable(bool aIsEnable)
    {
        if (m_img != null) m_img.Enabled = aIsEnable;
        if (aIsEnable) PlayTweenApear(true);
    }

    protected override void _onAwake()
    {
        SetIsEnable(false);
        KyGameUtility.SetIsEnableTweenList(m_twListApear, false);
    }
}
