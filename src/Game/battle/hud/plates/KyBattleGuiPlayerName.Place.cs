namespace Vandrix;

/// <summary>Where a hero's plate hangs on the screen, and how large it is.</summary>
public sealed partial class KyBattleGuiPlayerName
{
    /// <summary>In metres: while one team makes its entrance, the other one stays without plates.</summary>
    private const float EntranceReach = 30;

    /// <summary>Between two plates of the entrance. Without one, rounding could leave them on each other for ever.</summary>
    private const float EntranceGap = 4;

    private Vector3 m_posOffsetOverhead, m_scaleOverhead = Vector3.One;
    private float m_minScale, m_scalingThreshold, m_invisibleAll;
    private EBattleCameraMode m_lastCameraMode;
    private Camera? m_battleCameraLink;
    private GuiNamePosOffsetLerpParam? m_guiNamePosOffsetLerpParam;
    private Transform? m_hips;

    /// <summary>Round the middle of the battle's layout: name, life and signs.</summary>
    public Rect m_extent = new(-125, 8, 250, 74);

    /// <summary>The same for the layout in which the teams make their entrance.</summary>
    public Rect m_entranceExtent = new(-190, 8, 380, 72);

    public bool IsSeenInBattle => m_lastCameraMode != EBattleCameraMode.Overhead && m_containtsRoot.ActiveSelf && m_isShow;
    public bool IsSeenInEntrance => m_containtsRoot2.ActiveSelf && m_isShow;

    /// <summary>What it covers, among the other plates.</summary>
    public Rect Area => AreaOf(m_containtsRoot, m_extent);
    public Rect EntranceArea => AreaOf(m_containtsRoot2, m_entranceExtent);

    /// <summary>Raises the higher of two plates that lie on each other in battle, until both are whole.</summary>
    public static void KeepApart(KyBattleGuiPlayerName one, KyBattleGuiPlayerName other)
    {
        if (!one.IsSeenInBattle || !other.IsSeenInBattle || !one.Area.Overlaps(other.Area)) return;
        (KyBattleGuiPlayerName upper, KyBattleGuiPlayerName lower) = one.Area.Y > other.Area.Y ? (one, other) : (other, one);
        upper.m_containtsRoot.Transform.LocalPosition += new Vector3(0, lower.Area.MaxY - upper.Area.Y, 0);
    }

    /// <summary>Raises a plate of the entrance above those before it in the list that it would cover.</summary>
    public static void RaiseAbove(List<KyBattleGuiPlayerName> plates, int index)
    {
        KyBattleGuiPlayerName plate = plates[index];
        for (int i = 0; i < index; i++)
        {
            Rect lower = plates[i].EntranceArea, own = plate.EntranceArea;
            if (!own.Overlaps(lower)) continue;
            plate.m_containtsRoot2.Transform.LocalPosition += new Vector3(0, lower.MaxY - own.Y + EntranceGap, 0);
            i = -1;                                                 // it may lie on another one now
        }
    }

    private static Rect AreaOf(SceneObject layout, Rect extent)
    {
        Vector3 place = layout.Transform.LocalPosition;
        float scale = layout.Transform.LocalScale.X;
        return new Rect(place.X + extent.X * scale, place.Y + extent.Y * scale, extent.Width * scale, extent.Height * scale);
    }

    private void ShowLayout(bool isShown)
    {
        m_containtsRoot.SetActive(isShown && m_dispMode == EDispMode.InBattle);
        m_containtsRoot2.SetActive(isShown && m_dispMode != EDispMode.InBattle);
    }

    private void UpdateTransform(KyBattlePlayer player)
    {
        if (m_battleCameraLink == null) return;
        KyBattleHero hero = player.m_heroLink;
        m_lastCameraMode = KyBattleController.GetCameraMode();
        if (m_lastCameraMode == EBattleCameraMode.Overhead)
        {
            m_containtsRoot.Transform.LocalPosition = Project(hero.Transform.Position, out _) + m_posOffsetOverhead;
            m_containtsRoot.Transform.LocalScale = m_scaleOverhead;
            m_imgAttributeType.SceneObject.SetActive(false);
            ShowLayout(true);
            return;
        }
        Transform root = (m_dispMode == EDispMode.InBattle ? m_containtsRoot : m_containtsRoot2).Transform;
        root.LocalPosition = Project(Anchor(player) + Offset(player), out bool isInFront);
        if (KyBattleController.IsARReplay()) m_containtsRoot.Transform.SetAngle(-m_battleCameraLink.Transform.EulerAngles.Z);
        float distance = ((hero.Transform.Position - m_battleCameraLink.Transform.Position) with { Y = 0 }).Length();
        bool shrinks = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_GUI_PLAYER_NAME_SCALE);
        root.LocalScale =
            new Vector3(shrinks && distance >= m_scalingThreshold ? Math.Clamp(m_scalingThreshold / distance, m_minScale, 1) : 1);
        bool isTooFar = shrinks && distance >= m_invisibleAll && !KyBattleController.IsARReplay();      // a table is far off as a whole
        bool isElsewhere = m_dispMode != EDispMode.InBattle && distance >= EntranceReach;
        ShowLayout(isInFront && !isTooFar && !isElsewhere);
    }

    private Vector3 Project(Vector3 world, out bool isInFront)
    {
        isInFront = false;
        var space = (RectTransform)Transform.Parent!;
        Vector2 place = KyBattleUtility.ConvertWorldToGuiPosition(world, ref isInFront, ref m_sortPosZ, space, null, m_battleCameraLink);
        return new Vector3(place, 0);
    }

    /// <summary>The hero's feet; who is away has left them behind.</summary>
    private Vector3 Anchor(KyBattlePlayer player)
    {
        KyBattleHero hero = player.m_heroLink;
        if (!hero.IsAway) return hero.Transform.Position;
        if (m_hips == null) m_hips = hero.Transform.FindDeepChild("Character1_Hips");
        return m_hips != null ? m_hips.Position - Vector3.UnitY * (hero.Height / 2) : hero.Transform.Position;
    }

    /// <summary>Some of a hero's states have a place of their own for the plate, to which it jumps or glides.</summary>
    private Vector3 Offset(KyBattlePlayer player)
    {
        KyBattleHeroParam param = player.m_heroControlLink.HeroParam;
        Vector3 usual = m_dispMode switch
        {
            EDispMode.InStagingUpper => param.m_guiNamePosOffset + param.m_addPosInStagingUpperName,
            EDispMode.InStagingBottom => param.m_guiNameBottomPosOffset,
            _ => param.m_guiNamePosOffset,
        };
        int tag = player.m_heroLink.GetStateTagHash();
        if (param.TryGetGuiNamePosOffsetState(tag, out var state))
        {
            if (!state.isLerp)
            {
                m_guiNamePosOffsetLerpParam = null;
                return state.offset;
            }
            m_guiNamePosOffsetLerpParam ??= new GuiNamePosOffsetLerpParam(usual);
            if (m_guiNamePosOffsetLerpParam.TagHash != tag) m_guiNamePosOffsetLerpParam.Reset(tag, state.offset, false);
        }
        else if (m_guiNamePosOffsetLerpParam is { IsDestroy: false }) m_guiNamePosOffsetLerpParam.Reset(0, usual, true);

        if (m_guiNamePosOffsetLerpParam is not { } glide) return usual;
        Vector3 offset = glide.Current;
        glide.Timer = MathF.Max(0, glide.Timer - KyTimer.GetTimer(TIMER.GAME).deltaTime);
        if (glide.IsDone && glide.IsDestroy) m_guiNamePosOffsetLerpParam = null;
        return offset;
    }

    /// <summary>The plate's way from one offset to another.</summary>
    private sealed class GuiNamePosOffsetLerpParam(Vector3 start)
    {
        private const float LERP_TIME = 0.5f;

        /// <summary>Of the state that asked for it.</summary>
        public int TagHash { get; private set; }
        public float Timer { get; set; }
        public Vector3 From { get; private set; } = start;
        public Vector3 To { get; private set; } = start;

        /// <summary>It leads back to the usual place.</summary>
        public bool IsDestroy { get; private set; }
        public bool IsDone => Timer <= 0;
        public Vector3 Current => Maths.Lerp(From, To, 1 - Timer / LERP_TIME);

        public void Reset(int tagHash, Vector3 to, bool isDestroy)
        {
            From = Current;
            To = to;
            TagHash = tagHash;
            Timer = LERP_TIME;
            IsDestroy = isDestroy;
        }
    }
}
