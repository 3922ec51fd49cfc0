namespace Vandrix;

// Where the plate hangs on the screen, and how large it is.
public sealed partial class KyLobbyGuiPlayerName
{
    /// <summary>In units of the canvas: how far above and below the middle a balloon stands whose hero is out of sight.</summary>
    private const float HighestAside = 300;

    /// <summary>In metres: a balloon that is nearer to the own hero lies over all other plates.</summary>
    public float m_balloonFrontMostThreshold = 15;

    private Vector3 m_posOffsetPlayer;
    private float m_minScale, m_scalingThreshold, m_invisibleAll, m_distance;
    private EBattleCameraMode m_lastCameraMode;
    private Camera? m_battleCameraLink;
    private RectTransform m_parentRectTrans = null!, m_transPlayerName = null!;

    /// <summary>The lower it is, the later the plate is drawn.</summary>
    public override float GetSortPosZ() =>
        m_dispType != EDispType.Info && m_distance < m_balloonFrontMostThreshold ? float.MinValue : m_sortPosZ;

    protected override void _onStart()
    {
        m_parentRectTrans = (RectTransform)Transform.Parent!;
        m_transPlayerName = (RectTransform)m_goContentsRoot.Transform;
    }

    private void Place(KyBattleHero hero, KyBattleHero own)
    {
        bool isInFront = false;
        Vector2 place = KyBattleUtility.ConvertWorldToGuiPosition(
            hero.Transform.Position + m_posOffsetPlayer, ref isInFront, ref m_sortPosZ, m_parentRectTrans, null, m_battleCameraLink);
        Vector3 way = (hero.Transform.Position - own.Transform.Position) with { Y = 0 };
        m_distance = way.Length();
        EBattleCameraMode mode = KyBattleController.GetCameraMode();
        if (mode != m_lastCameraMode) m_transPlayerName.LocalScale = Vector3.One;
        m_lastCameraMode = mode;
        bool isSeen = isInFront;
        if (m_dispType != EDispType.Info)
        {
            place = KeepInSight(place, isInFront, Vector3.Dot(way, own.Transform.Right) > 0);
            isSeen = m_distance < m_invisibleAll;
            Shrink();
        }
        else if (KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GUI_PLAYER_NAME_SCALE))
        {
            isSeen &= m_distance < m_invisibleAll;
            Shrink();
        }
        m_transPlayerName.LocalPosition = new Vector3(place, 0);
        SetIsSeen(isSeen);
    }

    /// <summary>What is said out of sight is read at the side of the screen on which the speaker is.</summary>
    private Vector2 KeepInSight(Vector2 place, bool isInFront, bool isToTheRight)
    {
        float edge = m_parentRectTrans.Rect.Width / 2;
        if (isInFront && MathF.Abs(place.X) <= edge) return place;
        return new Vector2(isToTheRight ? edge : -edge, isInFront ? Math.Clamp(place.Y, -HighestAside, HighestAside) : -HighestAside);
    }

    private void Shrink() => m_transPlayerName.LocalScale =
        new Vector3(m_distance < m_scalingThreshold ? 1 : Math.Clamp(m_scalingThreshold / m_distance, m_minScale, 1));

    /// <summary>What is not seen, or has closed, is in no balloon's way.</summary>
    private void SetIsSeen(bool isSeen)
    {
        m_rootCanvasGroup.Alpha = isSeen ? 1 : 0;
        m_balloonAdjuster.EnableCollider(isSeen && m_dispType != EDispType.Info);
    }
}
