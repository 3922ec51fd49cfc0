namespace Vandrix;

/// <summary>An arrow that flashes when its enemy hits the player, and points to him on the screen.</summary>
public sealed class KyBattleGuiDamageDirection : YbComponent
{
    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroup m_twgrpEmitDamage = new();

    /// <summary>Directions are measured in it, so it must not turn.</summary>
    public RectTransform m_rect = null!;
    private KyBattlePlayer? m_targetLink, m_ownerLink;
    private Camera? m_cameraLink;

    /// <summary>It has no enemy, or that one has left the battle.</summary>
    public bool IsFree => m_targetLink?.m_heroLink == null;

    /// <summary>In degrees against the clock, 0 for straight up.</summary>
    /// <param name="isBehind">what lies behind the camera is projected to the opposite side</param>
    public static float AngleOf(Vector2 way, bool isBehind) => -MathF.Atan2(way.X, way.Y) * Maths.RadiansToDegrees + (isBehind ? 180 : 0);

    public void RegistTargetPlayer(KyBattlePlayer? player, Camera? camera)
    {
        if (player is null || camera == null) return;
        m_targetLink = player;
        m_cameraLink = camera;
    }

    /// <param name="id">a user id</param>
    public bool IsTarget(int id) => m_targetLink is not null && m_targetLink.m_id == id;

    public void EmitDamage()
    {
        m_twTarget.SetIsTargetActive(true);
        m_twgrpEmitDamage.Play(true);
        Turn();
    }

    public void OnTweenEnd() => m_twTarget.SetIsTargetActive(false);

    protected override void _onAwake()
    {
        m_twTarget.Initialize(true);
        m_twgrpEmitDamage.Initialize();
    }

    protected override void FrameStep()
    {
        if (m_twTarget.m_goTarget!.ActiveSelf) Turn();
    }

    private void Turn()
    {
        m_ownerLink ??= KyBattlePlayerManager.GetBattlePlayerOwner();
        if (m_cameraLink == null || m_targetLink?.m_heroLink == null || m_ownerLink?.m_heroLink == null) return;
        Vector3 target = m_cameraLink.WorldToScreenPoint(m_targetLink.m_heroLink.Transform.Position);
        Vector3 own = m_cameraLink.WorldToScreenPoint(m_ownerLink.m_heroLink.Transform.Position);
        Vector2 way = ScreenPoint.ToLocal(m_rect, target.AsVector2(), null) - ScreenPoint.ToLocal(m_rect, own.AsVector2(), null);
        TransformLink.SetAngle(AngleOf(way, target.Z < 0));
    }
}
