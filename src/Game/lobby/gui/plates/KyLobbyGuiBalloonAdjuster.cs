namespace Vandrix;

/// <summary>Moves a speech balloon away from those that it lies over, and back to its place when there is room again.</summary>
public sealed class KyLobbyGuiBalloonAdjuster : Component
{
    private const int MostNeighbours = 30;
    private const float NearEnough = 0.01f, SecondsBeforeReturn = 0.5f;

    public RectTransform m_rect = null!;
    public BoxCollider2D m_collider = null!;

    /// <summary>It goes so much of its way in a step as the step is of this time, in seconds.</summary>
    public float m_moveDuration = 0.5f;

    /// <summary>What is left free beside another balloon, in units of the canvas.</summary>
    public float m_distanceOffset = 10;

    private readonly BoxCollider2D[] m_collisions = new BoxCollider2D[MostNeighbours];
    private Vector3 m_defaultLocalPos, m_targetPos;
    private bool m_isInitialized, m_isOverlap;
    private float m_diffCenter;
    private double m_lastAdjustTime;

    /// <summary>How far it stands above or below its plate.</summary>
    public float DiffCenter => m_diffCenter;

    /// <summary>It opens at its own place.</summary>
    public void ResetAdjust()
    {
        if (!m_isInitialized) m_defaultLocalPos = m_rect.LocalPosition;
        m_isInitialized = true;
        m_isOverlap = false;
        m_rect.LocalPosition = m_defaultLocalPos;
        m_targetPos = m_rect.Position;
        m_diffCenter = MathF.Abs(m_rect.LocalPosition.Y);
    }

    public void EnableCollider(bool aIsEnable)
    {
        if (m_collider.Enabled != aIsEnable) m_collider.Enabled = aIsEnable;
    }

    /// <returns>how many others it lies over</returns>
    public int Adjust()
    {
        if (!SceneObject.ActiveInHierarchy || !m_isInitialized) return 0;
        int count = m_collider.Enabled ? m_collider.FindOverlaps(m_collisions) : 0;
        m_isOverlap = count > 0;
        if (m_isOverlap)
        {
            ChooseTarget(count);
            m_rect.Position += Step(m_targetPos - m_rect.Position);
            m_lastAdjustTime = Time.UnscaledNowExact;
        }
        else if (Time.UnscaledNowExact - m_lastAdjustTime > SecondsBeforeReturn) GoBack();
        m_diffCenter = MathF.Abs(m_rect.LocalPosition.Y);
        return count;
    }

    private Vector3 Step(Vector3 way) => way.Length() > NearEnough ? way * MathF.Min(1, Time.FixedStep / m_moveDuration) : Vector3.Zero;

    /// <summary>As far as there is room.</summary>
    private void GoBack()
    {
        Vector3 before = m_rect.LocalPosition, step = Step(m_defaultLocalPos - before);
        if (step == Vector3.Zero) return;
        m_rect.LocalPosition = before + step;
        if (m_collider.Enabled && m_collider.FindOverlaps(m_collisions) > 0) m_rect.LocalPosition = before;
    }

    /// <summary>
    /// Out of the deepest overlap. One that is pressed from two opposite sides leaves across, from four it goes on as before.
    /// </summary>
    private void ChooseTarget(int count)
    {
        bool fromLeft = false, fromRight = false, fromBelow = false, fromAbove = false;
        for (int i = 0; i < count; i++)
        {
            Vector2 ways = m_collider.WaysOutOf(m_collisions[i]);
            bool isSideways = MathF.Abs(ways.X) < MathF.Abs(ways.Y);
            fromLeft |= isSideways && ways.X > 0;
            fromRight |= isSideways && ways.X < 0;
            fromBelow |= !isSideways && ways.Y > 0;
            fromAbove |= !isSideways && ways.Y < 0;
        }
        bool isSqueezedSideways = fromLeft && fromRight, isSqueezedUpright = fromBelow && fromAbove;
        if (isSqueezedSideways && isSqueezedUpright) return;
        Vector2 way = isSqueezedSideways ? WayAcross(count, axis: 1) : isSqueezedUpright ? WayAcross(count, axis: 0) : DeepestWay(count);
        float length = way.Length();
        if (length > 0) m_targetPos = m_rect.Position + new Vector3(way * (1 + m_distanceOffset * m_rect.WorldScale.Y / length), 0);
    }

    private Vector2 DeepestWay(int count)
    {
        Vector2 deepest = default;
        for (int i = 0; i < count; i++)
        {
            Vector2 ways = m_collider.WaysOutOf(m_collisions[i]);
            Vector2 way = MathF.Abs(ways.X) < MathF.Abs(ways.Y) ? ways with { Y = 0 } : ways with { X = 0 };
            if (way.Length() > deepest.Length()) deepest = way;
        }
        return deepest;
    }

    private Vector2 WayAcross(int count, int axis)
    {
        Vector2 nearest = default;
        for (int i = 0; i < count; i++)
        {
            Vector2 way = m_collider.WaysOutOf(m_collisions[i]);
            way[1 - axis] = 0;
            if (nearest == default || way.Length() < nearest.Length()) nearest = way;
        }
        return nearest;
    }
}
