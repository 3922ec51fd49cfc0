namespace Vandrix;

/// <summary>
/// Moves its rectangle's upper edge down, and its tweens with it, while the player's settings ask for room for the system's banner.
/// </summary>
public sealed class BannerNotificationLayout : Component
{
    private int m_preBannerNotificationOffset;
    private Vector2 m_initialSize, m_initialPosition;
    private PositionTween? m_tweenPosition;
    private AnchoredPositionTween? m_tweenAnchoredPosition;

    /// <summary>Of the anchored tween where there are both.</summary>
    private Vector2 m_tweenPositionFrom, m_tweenPositionTo;
    private RelativeAnchoredPositionTween[] m_tweenRelativeAnchoredPosition = [];
    private Vector2[] m_tweenRelativePositionFrom = [], m_tweenRelativePositionTo = [];

    /// <summary>Whatever the template says, the one on the own object counts.</summary>
    public AdjustDeviceDependentLayout? m_ajuster;

    private RectTransform Area => (RectTransform)Transform;

    /// <summary>Records the layout without a banner, from which each change starts.</summary>
    public void TakeUpSpaceForNortifaction()
    {
        m_ajuster = GetComponent<AdjustDeviceDependentLayout>();
        if (m_ajuster != null) m_ajuster.AdjustLayoutForiPhoneX();
        (m_initialSize, m_initialPosition) = (Area.SizeDelta, Area.AnchoredPosition);
        (m_tweenPosition, m_tweenAnchoredPosition) = (GetComponent<PositionTween>(), GetComponent<AnchoredPositionTween>());
        if (m_tweenPosition != null)
            (m_tweenPositionFrom, m_tweenPositionTo) = (m_tweenPosition.From.AsVector2(), m_tweenPosition.To.AsVector2());
        if (m_tweenAnchoredPosition != null)
            (m_tweenPositionFrom, m_tweenPositionTo) = (m_tweenAnchoredPosition.From, m_tweenAnchoredPosition.To);
        m_tweenRelativeAnchoredPosition = GetComponents<RelativeAnchoredPositionTween>();
        m_tweenRelativePositionFrom = Array.ConvertAll(m_tweenRelativeAnchoredPosition, static tween => tween.From);
        m_tweenRelativePositionTo = Array.ConvertAll(m_tweenRelativeAnchoredPosition, static tween => tween.To);
        // One that first played from the moved rectangle would leave the room twice.
        foreach (RelativeAnchoredPositionTween tween in m_tweenRelativeAnchoredPosition) tween.SettleOrigin();
    }

    protected override void StartStep() => TakeUpSpaceForNortifaction();

    protected override void FrameStep()
    {
        int setting = KyConfigParam.BannerNotificationOffset;
        if (setting == m_preBannerNotificationOffset || !KyMasterDataAll.IsValid || !KyMasterDataAll.Instance.IsReady()) return;
        m_preBannerNotificationOffset = setting;
        float room = KyMasterDataAll.Instance.GetPushBannerUIOffset(setting);
        if (Area.StretchesVertically()) Shorten(room);
        else if (Area.AnchorMin.Y >= 1) Lower(room);
    }

    private void Shorten(float room)
    {
        float way = room * Area.Pivot.Y;
        Area.SizeDelta = Area.SizeDelta with { Y = m_initialSize.Y - room };
        MoveDown(way);
        if (m_tweenAnchoredPosition == null) return;
        m_tweenAnchoredPosition.From = m_tweenAnchoredPosition.From with { Y = m_tweenPositionFrom.Y - way };
        m_tweenAnchoredPosition.To = m_tweenAnchoredPosition.To with { Y = m_tweenPositionTo.Y - way };
    }

    private void Lower(float room)
    {
        MoveDown(room);
        // It still comes in from beyond the screen's edge.
        if (m_tweenPosition != null) m_tweenPosition.To = m_tweenPosition.To with { Y = m_tweenPositionTo.Y - room };
    }

    private void MoveDown(float way)
    {
        Area.AnchoredPosition = Area.AnchoredPosition with { Y = m_initialPosition.Y - way };
        for (int i = 0; i < m_tweenRelativeAnchoredPosition.Length; i++)
        {
            RelativeAnchoredPositionTween tween = m_tweenRelativeAnchoredPosition[i];
            tween.From = tween.From with { Y = m_tweenRelativePositionFrom[i].Y - way };
            tween.To = tween.To with { Y = m_tweenRelativePositionTo[i].Y - way };
        }
    }
}
