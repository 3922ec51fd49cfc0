using System.Collections;

namespace Vandrix;

// An effect's first copy is made before it is needed: the fight is spared the time and the garbage.
public sealed partial class KyBattleFactory
{
    /// <summary>Copies a frame: a battle's two hundred are there before the teams meet.</summary>
    private const int CopiesAtOnce = 4;

    private readonly Dictionary<string, SceneObject> m_spareEffects = [];
    private readonly Queue<string> m_effectsToCopy = [];
    private readonly HashSet<string> m_copiedEffects = [];

    private void CopyAhead(IEnumerable<string> names)
    {
        bool isCopying = m_effectsToCopy.Count > 0;
        foreach (string name in names)
            if (m_effectTemplates.ContainsKey(name) && m_copiedEffects.Add(name)) m_effectsToCopy.Enqueue(name);
        if (!isCopying && m_effectsToCopy.Count > 0) StartRoutine(StateCopyAhead());
    }

    private IEnumerator StateCopyAhead()
    {
        while (m_effectsToCopy.Count > 0)
        {
            yield return null;
            for (int i = 0; i < CopiesAtOnce && m_effectsToCopy.TryDequeue(out string? name); i++)
                m_spareEffects[name] = MakeSpare(m_effectTemplates[name]);
        }
    }

    private SceneObject MakeEffect(SceneObject template, Vector3 position, Quaternion rotation, Transform? parent)
    {
        if (!m_spareEffects.Remove(template.Name, out SceneObject? spare)) return Copy(template, position, rotation, parent);
        UseSpare(spare, position, rotation, parent);
        return spare;
    }
}
