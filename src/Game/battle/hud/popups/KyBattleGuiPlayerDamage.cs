/*
 * Sets up and places one flying number with the word below it. EmitDamage stores the hero and the
 * offset, places the number through UpdatePosition, writes and paints the texts, and then starts
 * flight and growth. Placing comes first because it measures the camera distance by which the
 * flight is scaled. UpdatePosition also serves as Place, which is why hero and offset are kept in
 * fields.
 */
using static Vandrix.KyConfigQualityLevelDefine;

namespace Vandrix;

/// <summary>The number of one hit or heal.</summary>
public sealed class KyBattleGuiPlayerDamage : FloatingText
{
    private const int LargestShown = 99999;
    private static readonly Vector3 OFFSET_POSITION = new(0, 0.8f, 0);

    /// <summary>The line below the number: a heal, or a weak spot.</summary>
    public TextLabel m_txtWeak = null!;
    public Image m_ImageFlash = null!;
    public ScaleTween m_twScale = null!;
    public KyUguiOutline m_outline = null!, m_outlineWeak = null!;

    /// <summary>Farther from the camera than the threshold, numbers begin nearer to their hero, down to this part of the offset.</summary>
    public float m_minOffsetScale, m_offsetScalingThreshold = 10;

    private float m_cameraDistance;
    private bool m_isOverrideOffsetPos;
    private Vector3 m_overrideOffsetPos;

    public bool EmitDamage(Transform? aTf, Camera? aUiCameraLink, int aDamage, float aDamageScale, bool aIsWeak, bool aIsHeal,
        Color aColorHeal, Color aColorDamage, bool isOverrideOffset, Vector3 offsetPos)
    {
        if (aTf == null) return false;
        m_transformLink = aTf;
        m_uiCameraLink = aUiCameraLink;
        m_isOverrideOffsetPos = isOverrideOffset;
        m_overrideOffsetPos = offsetPos;
        UpdatePosition();

        m_txtDamage.Text = $"{Math.Min(aDamage, LargestShown)}";
        // A heal wins over a weak spot. The empty text of a plain hit also tells TextArea to leave
        // this line out.
        if (aIsHeal) m_txtWeak.Text = KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_MARK_HEAL);
        else m_txtWeak.Text = aIsWeak ? KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_UI_PLAYER_DAMAGE) : "";
        Paint(aIsHeal ? aColorHeal : aColorDamage);

        // With a threshold of 10 and a least scale of 0.3, a number 25 away gets 0.4 of its
        // offset, and one 50 away 0.3 instead of 0.2. The least scale must not exceed 1, or
        // Math.Clamp throws.
        float nearness = m_cameraDistance > m_offsetScalingThreshold
            ? Math.Clamp(m_offsetScalingThreshold / m_cameraDistance, m_minOffsetScale, 1)
            : 1;
        m_twPos.Ease = FadesOut ? m_twAlpha.Ease : Ease.Linear;
        Fly((m_OrigPosFrom + RandomOffset()) * nearness);
        Grow(aDamageScale);
        // It lives just as long as its fade, delay included.
        m_LifeTime = m_twAlpha.Delay + m_twAlpha.Duration;
        return true;
    }

    public void UpdatePosition()
    {
        Camera? camera = App.MainCamera;
        Vector3 point = m_transformLink!.Position + (m_isOverrideOffsetPos ? m_overrideOffsetPos : OFFSET_POSITION);
        if (PlaceOver(point, camera)) m_cameraDistance = Vector3.Distance(point, camera!.Transform.Position);
    }

    protected override void Place() => UpdatePosition();

    protected override Rect TextArea()
    {
        Rect number = AreaOf(m_txtDamage);
        if (m_txtWeak.Text.Length == 0) return number;
        Rect word = AreaOf(m_txtWeak);
        float left = MathF.Min(number.X, word.X), right = MathF.Max(number.MaxX, word.MaxX);
        // The word hangs below the number, so its lower edge and the number's upper edge bound the
        // whole. A number over Y 20 to 50 and a word over Y 5 to 18 give Y 5 and height 45.
        return new Rect(left, word.Y, right - left, number.MaxY - word.Y);
    }

    private void Paint(Color color)
    {
        bool hasOutlines = KyConfigParam.IsEnableQualityLevel(ENABLE_FONT_OUTLINE);
        m_txtDamage.Color = m_txtWeak.Color = hasOutlines ? Color.White : color;
        // With outlines the colour goes to them and the text is white; without them the text
        // itself must carry it.
        if (hasOutlines) m_outline.EffectColor = m_outlineWeak.EffectColor = color;
        m_ImageFlash.Enabled = hasOutlines;
    }

    private void Grow(float scale)
    {
        m_twScale.To = new Vector3(scale);
        if (!KyConfigParam.IsEnableQualityLevel(ENABLE_GUI_DAMAGE_TWEEN_SCALE))
        {
            // No growth is played, but the number still ends at the size asked for.
            m_twScale.SetCurrentValueToEnd();
            return;
        }
        m_twScale.SetCurrentValueToStart();
        m_twScale.PlayFromStart();
    }
}
