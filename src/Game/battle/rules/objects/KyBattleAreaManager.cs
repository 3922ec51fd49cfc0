namespace Vandrix;

/// <summary>Finds the moving objects in a part of the stage: its ground is halved both ways, level by level, into cells.</summary>
public sealed class KyBattleAreaManager : Component
{
    /// <summary>What a stage without limits is taken to measure from its middle.</summary>
    private const float UsualHalfSize = 100;

    public int m_splitLevel = 4;

    private readonly List<KyBattleObject> m_objects = [], m_found = [];

    public void RegistDynamicObject(KyBattleObject battleObject)
    {
        if (!m_objects.Contains(battleObject)) m_objects.Add(battleObject);
    }

    /// <summary>The objects in the cell around a position. The next search fills the same list anew.</summary>
    public List<KyBattleObject> GetAreaObjects(int level, Vector3 position)
    {
        m_found.Clear();
        Collect(level, position, steps: 0);
        return m_found;
    }

    /// <summary><see cref="GetAreaObjects"/>, followed by those in the eight cells around.</summary>
    public List<KyBattleObject> GetAroundAreaObjects(int level, Vector3 position)
    {
        GetAreaObjects(level, position);
        Collect(level, position, steps: 1);
        return m_found;
    }

    /// <summary>A battle has a handful of objects: finding their cells when asked costs less than keeping them sorted.</summary>
    private void Collect(int level, Vector3 position, int steps)
    {
        m_objects.RemoveAll(static battleObject => battleObject == null);
        (int x, int z) = CellOf(level, position);
        foreach (KyBattleObject battleObject in m_objects)
        {
            (int otherX, int otherZ) = CellOf(level, battleObject.Transform.Position);
            if (Math.Max(Math.Abs(otherX - x), Math.Abs(otherZ - z)) == steps) m_found.Add(battleObject);
        }
    }

    private (int X, int Z) CellOf(int level, Vector3 position)
    {
        int cells = 1 << Math.Clamp(level, 0, m_splitLevel);
        Vector3 limits = KyBattleParam.IsValid ? KyBattleParam.Instance.RESTRICTED_PARAM : new Vector3(UsualHalfSize);
        int Cell(float place, float limit) => Math.Clamp((int)((place / MathF.Min(limit, UsualHalfSize) + 1) / 2 * cells), 0, cells - 1);
        return (Cell(position.X, limits.X), Cell(position.Z, limits.Z));
    }
}
