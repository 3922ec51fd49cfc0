using System.Collections;

namespace Vandrix;

/// <summary>Corrects its rectangle, once, on a phone whose screen has a notch. Its owner says when.</summary>
public sealed class AdjustDeviceDependentLayout : Component
{
    /// <summary>
    /// The hidden edges, in pixels, for which the templates' values are made. As there, "top" goes with the safe area's Y.
    /// </summary>
    private const float kBaseSafeBottom = 132, kBaseSafeTop = 102;

    public iPhoneX m_IPhoneX, m_IPhoneXR;
    private bool hadAdjusted;

    public enum VertcalAdjust { Top, Bottom }
    public enum HorizontalAdjust { Center, Left, Right }

    public bool Ajusted => hadAdjusted;

    /// <summary>Waits for the texts that name the phones.</summary>
    public IEnumerator AdjustLayoutProcess()
    {
        while (!KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON)) yield return null;
        AdjustLayoutForiPhoneX();
    }

    public void AdjustLayoutForiPhoneX()
    {
        if (hadAdjusted) return;
        hadAdjusted = true;
        iPhoneX? correction = YbUtility.IsIphoneXR() ? m_IPhoneXR : YbUtility.IsIphoneX() ? m_IPhoneX : null;
        correction?.ApplyTo((RectTransform)Transform, AdjustSafeArea.GetSafeArea(), Application.Screen.Height);
    }

    /// <summary>The correction for one kind of phone.</summary>
    public struct iPhoneX
    {
        public float top, bottom, posX, posY, height;
        public VertcalAdjust vertcalAdjust;
        public HorizontalAdjust horizontalAdjust;

        public readonly float size => top + bottom;

        public readonly void ApplyTo(RectTransform rect, Rect safeArea, float screenHeight)
        {
            float moreTop = safeArea.Y - kBaseSafeTop, moreBottom = screenHeight - safeArea.MaxY - kBaseSafeBottom;
            if (rect.StretchesVertically())
            {
                float fromTop = moreTop + top, fromBottom = moreBottom + bottom;
                rect.SizeDelta -= new Vector2(0, fromTop + fromBottom);
                rect.AnchoredPosition += new Vector2(0, fromBottom * (1 - rect.Pivot.Y) - fromTop * rect.Pivot.Y);
                return;
            }
            rect.SizeDelta += new Vector2(0, height + (vertcalAdjust == VertcalAdjust.Top ? moreTop : moreBottom));
            rect.AnchoredPosition += new Vector2(posX, posY);
        }
    }
}
