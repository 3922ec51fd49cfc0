/*
 * Lays out the icons, on the ring or for the view from above. UpdateVandrixIcon measures where the
 * targets lie as seen from the camera, sorts the icons, moves the map, places the icons by it and
 * last pushes overlapping ones apart. UpdateOverheadIcon shares the measuring but neither moves
 * the map nor pushes. Both work on m_iconList and need the position pivot to be set.
 */
namespace Vandrix;

/// <summary>Where the ring's icons stand, and how they make room for each other.</summary>
public sealed partial class KyBattleVandrix
{
    private const int SortInterval = 5;

    /// <summary>The stage, which moves under the ring; what lies inside the ring is shown at its place on it.</summary>
    public RectTransform m_transStageMap = null!;
    public Image? m_imageStageMap;
    public RectTransform m_transLinePivot = null!, m_transParentLine = null!, m_transPivotIcon = null!;

    /// <summary>Halves of the map for a metre along x and z.</summary>
    public Vector2 m_miniMapRate;
    public MinimapScaleInfo[] m_miniMapScaleList = [new()];
    /// <summary>
    /// An index into m_miniMapScaleList that is used unchecked, so it must stay below the list's
    /// length.
    /// </summary>
    public int m_selectedZoom;
    public float m_minimapScaleInter = 3, m_baseCircleRadius = 720;
    public bool m_isShowFriend = true;

    /// <summary>How hard icons that overlap push each other, and how fast they come back.</summary>
    public float lap_speed = 352, return_speed = 3;

    /// <summary>
    /// The ring's icons in drawing order, without hidden friends. It is renewed only on sorting
    /// frames, so an icon that is destroyed must be taken out of it at once.
    /// </summary>
    private readonly List<KyBattleVandrixIcon> m_sortedList = [];
    private readonly List<force_calc> m_overlaps = [];
    private int m_iconSortFrameCounter;

    private float CameraYaw => m_transRotationPivot != null ? m_transRotationPivot.EulerAngles.Y : 0;

    private static int FartherFirst(KyBattleVandrixIcon x, KyBattleVandrixIcon y) => y.PivotDistance.CompareTo(x.PivotDistance);

    /// <summary>What lies ahead comes before what lies behind, and on either side the farther one first.</summary>
    private static int DrawingOrder(KyBattleVandrixIcon x, KyBattleVandrixIcon y)
    {
        int bySide = (y.PivotLocalTargetPos.Z >= 0).CompareTo(x.PivotLocalTargetPos.Z >= 0);
        return bySide != 0 ? bySide : FartherFirst(x, y);
    }

    /// <summary>
    /// The rate is map units for a metre: 0.02 halves on a map 1000 wide at scale 1 give 0.02 *
    /// 1000 * 1 * 0.5 = 10.
    /// </summary>
    private pivot GetMiniMapRate() => new(
        m_transStageMap.AnchoredPosition,
        m_miniMapRate * m_transStageMap.Rect.Size * m_transStageMap.LocalScale.AsVector2() * 0.5f,
        m_transParentLine.LocalScale.AsVector2(),
        CameraYaw);

    private void Measure(KyBattleVandrixIcon icon)
    {
        if (icon.Target == null) return;
        Vector3 way = icon.Target.Transform.Position - m_transPositionPivot!.Position;
        // Turned back by the camera's yaw, so that Z counts ahead of the camera and X to its side.
        // Height stays in the position and the distance and is dropped only for the direction.
        icon.PivotLocalTargetPos = Vector3.Transform(way, Maths.Euler(0, -CameraYaw, 0));
        icon.PivotLocalTargetDir = (icon.PivotLocalTargetPos with { Y = 0 }).Normalized();
        icon.PivotDistance = way.Length();
    }

    /// <summary>
    /// True on the first call, the sixth, the eleventh and so on. Both modes use the same counter.
    /// </summary>
    private bool IsTimeToSort() => m_iconSortFrameCounter++ % SortInterval == 0;

    private void UpdateVandrixIcon(float dt)
    {
        foreach (KyBattleVandrixIcon icon in m_iconList)
        {
            Measure(icon);
            if (!m_isShowFriend && IsFriendlyHero(icon)) icon.FadeTo(0, dt);
        }
        m_iconList.Sort(DrawingOrder);
        if (IsTimeToSort()) ListShownIcons();
        MinimapScaleInfo zoom = m_miniMapScaleList[m_selectedZoom];
        // The map goes first, because the frame taken after it must hold the new scale and
        // position.
        MoveMap(zoom, dt);
        pivot frame = GetMiniMapRate();
        foreach (KyBattleVandrixIcon icon in m_sortedList)
        {
            icon.BaseScale = KyGameUtility.CalcInterpolation(icon.BaseScale, zoom.icon_scale, m_minimapScaleInter, dt);
            icon.UpdateVandrixPosition(m_baseCircleRadius, frame, dt, false);
        }
        PushApart(dt);
    }

    private void ListShownIcons()
    {
        m_sortedList.Clear();
        foreach (KyBattleVandrixIcon icon in m_iconList)
        {
            // A hidden friend stays listed while its IsInterpolation is set, and is switched off
            // only after that.
            if (!icon.IsInterpolation && !m_isShowFriend && IsFriendlyHero(icon))
            {
                icon.SceneObject.SetActive(false);
                continue;
            }
            icon.Transform.SiblingIndex = m_sortedList.Count;
            m_sortedList.Add(icon);
        }
    }

    private void MoveMap(MinimapScaleInfo zoom, float dt)
    {
        m_transLinePivot.SetAngle(CameraYaw);
        m_transStageMap.LocalScale =
            new Vector3(KyGameUtility.CalcInterpolation(m_transStageMap.LocalScale.X, zoom.map_scale, m_minimapScaleInter, dt));
        Vector3 middle = m_transPositionPivot!.Position;
        // The scale is set before this, as the rate depends on it. Shifting the map the opposite
        // way keeps the pivot's spot in the middle: at (12, 5) with 10 units a metre, the map
        // stands at (-120, -50).
        m_transStageMap.AnchoredPosition = -new Vector2(middle.X, middle.Z) * GetMiniMapRate().rate;
        m_transPivotIcon.SetAngle(CameraYaw - m_transPositionPivot.EulerAngles.Y);
    }

    private void PushApart(float dt)
    {
        // The pushes of all pairs must be summed before any is corrected. Pairs with a land come
        // next, so that what PassOnForces hands on already contains the way out from under the
        // lands.
        m_overlaps.Clear();
        for (int a = 0; a < m_sortedList.Count; a++)
            for (int b = a + 1; b < m_sortedList.Count; b++) Push(m_sortedList[a], m_sortedList[b], dt);
        foreach (force_calc pair in m_overlaps)
            if (pair.HasStageIcon) pair.YieldToStageIcon();
        foreach (force_calc pair in m_overlaps)
            if (!pair.HasStageIcon) pair.PassOnForces();
        foreach (KyBattleVandrixIcon icon in m_sortedList)
        {
            // The force already holds the time of the frame, so it is added as a distance; then
            // the offset glides back towards zero.
            icon.OffsetPos =
                KyGameUtility.CalcInterpolation(icon.OffsetPos + new Vector3(icon.OffsetForce, 0), Vector3.Zero, return_speed, dt, 0);
            icon.OffsetForce = Vector2.Zero;
        }
    }

    /// <summary>Heroes give way, sideways in the order in which they truly stand; lands never do.</summary>
    private void Push(KyBattleVandrixIcon a, KyBattleVandrixIcon b, float dt)
    {
        if ((a.IsStageIcon && b.IsStageIcon) || !a.SceneObject.ActiveSelf || !b.SceneObject.ActiveSelf) return;
        Vector2 way = b.rectTransform.AnchoredPosition - a.rectTransform.AnchoredPosition;
        float reach = (a.ShownWidth + b.ShownWidth) / 2;
        if (way.LengthSquared() >= reach * reach) return;
        Vector2 normal = way.Normalized();
        float order = b.PivotLocalTargetPos.X - a.PivotLocalTargetPos.X;
        // If two icons stand the wrong way round on the ring, the sideways push is turned so that
        // they cross over to their true order. On the other axis b goes towards lower Y and a
        // towards higher.
        var direction = new Vector2(normal.X * order < 0 ? -normal.X : normal.X, -MathF.Abs(normal.Y));
        // Strongest at the middle and nothing at the edge: widths 100 and 60 give a reach of 80,
        // and 40 apart leaves 1 - 1600 / 6400 = 0.75 of lap_speed, which is 264 a second at 352.
        Vector2 move = direction * (lap_speed * (1 - way.LengthSquared() / (reach * reach)) * dt);
        if (!a.IsStageIcon) a.OffsetForce -= move;
        if (!b.IsStageIcon) b.OffsetForce += move;
        m_overlaps.Add(new force_calc(a, b, move));
    }

    private void UpdateOverheadIcon(float dt)
    {
        pivot frame = GetMiniMapRate();
        foreach (KyBattleVandrixIcon icon in m_iconList)
        {
            Measure(icon);
            if (icon.SceneObject.ActiveSelf) continue;
            // An icon that is switched off is first given its place by the ring's frame, with no
            // alpha, before it is moved for the view from above.
            icon.UpdateVandrixPosition(m_baseCircleRadius, frame, dt, true);
            icon.SetAlpha(0);
        }
        m_iconList.Sort(FartherFirst);
        if (IsTimeToSort())
            for (int i = 0; i < m_iconList.Count; i++) m_iconList[i].Transform.SiblingIndex = i;
        m_transLinePivot.SetAngle(CameraYaw);
        foreach (KyBattleVandrixIcon icon in m_iconList)
        {
            icon.BaseScale = KyGameUtility.CalcInterpolation(icon.BaseScale, 1, m_minimapScaleInter, dt);
            icon.UpdateOverheadPosition(dt);
        }
    }

    /// <summary>How the stage lies under the ring in this frame.</summary>
    public readonly record struct @pivot(Vector2 pos, Vector2 rate, Vector2 parent_scale, float rot);

    /// <summary>One step of the ring's zoom.</summary>
    [TemplateRecord]
    public sealed class MinimapScaleInfo
    {
        public float map_scale = 1, icon_scale = 1;
    }

    /// <summary>Two icons that overlap, and how the second is pushed.</summary>
    private readonly record struct force_calc(KyBattleVandrixIcon icon1, KyBattleVandrixIcon icon2, Vector2 move)
    {
        public bool HasStageIcon => icon1.IsStageIcon || icon2.IsStageIcon;

        /// <summary>The way, on each axis, in which the second belongs.</summary>
        private Vector2 Sign => new(icon1.PivotLocalTargetPos.X > icon2.PivotLocalTargetPos.X ? -1 : 1, -1);

        /// <summary>No other icon may push a hero back under a land.</summary>
        public void YieldToStageIcon()
        {
            (KyBattleVandrixIcon hero, float side) = icon1.IsStageIcon ? (icon2, 1f) : (icon1, -1f);
            Vector2 force = hero.OffsetForce, first = icon1.OffsetForce;
            // Say the hero is first, the land lies to its right and move.X is 4: the hero's own
            // way is -4. A neighbour that adds 9 makes it 5, which points back at the land, so -4
            // is put in its place.
            for (int axis = 0; axis < 2; axis++)
                if (force[axis] * Sign[axis] * side < 0 || MathF.Abs(first[axis]) < MathF.Abs(move[axis])) force[axis] = move[axis] * side;
            hero.OffsetForce = force;
        }

        /// <summary>Half of what third icons do to one of the two goes on to the other.</summary>
        public void PassOnForces()
        {
            Vector2 first = icon1.OffsetForce, second = icon2.OffsetForce;
            // Each force without this pair's own share is what the others do. With the second on
            // the right, move.X 4 and a force of 6 on the first, the others push the first by 10
            // towards the second, which gets 5 more.
            Vector2 onFirst = first + move, onSecond = second - move;
            for (int axis = 0; axis < 2; axis++)
            {
                if (Sign[axis] * onFirst[axis] > 0) second[axis] += onFirst[axis] / 2;
                if (Sign[axis] * onSecond[axis] < 0) first[axis] += onSecond[axis] / 2;
            }
            icon1.OffsetForce = first;
            icon2.OffsetForce = second;
        }
    }
}
