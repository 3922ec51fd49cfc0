using System.Collections;

namespace Vandrix;

// An effect's first copies are made before they are needed: the fight is spared the time and the garbage.
public partial class KyBattleFactory
{
    /// <summary>Copies a frame: all are there before the teams meet.</summary>
    private const int CopiesAtOnce = 6;

    /// <summary>Of what heroes show again and again, of what a card shows, and of what may show on all heroes at once.</summary>
    private const int SparesOfHeroes = 3, SparesOfCards = 2, SparesOfCrowded = 8;

    private static readonly string[] s_crowded =
    [
        "fx_buff_loop", "fx_ch_00_hit_atk_0001", "fx_debuff", "fx_debuff_loop", "fx_heal", "fx_hero_respawn", "fx_hero_skill00",
        "fx_skill_set_mark",
    ];

    private readonly Dictionary<string, Stack<SceneObject>> m_spareEffects = [];
    private readonly Queue<string> m_effectsToCopy = [];

    private void CopyAhead(IEnumerable<string> names, int count)
    {
        bool isCopying = m_effectsToCopy.Count > 0;
        foreach (string name in names)
        {
            if (!m_effectTemplates.ContainsKey(name) || !m_spareEffects.TryAdd(name, new Stack<SceneObject>(count))) continue;
            int copies = Array.IndexOf(s_crowded, name) < 0 ? count : SparesOfCrowded;
            for (int i = 0; i < copies; i++) m_effectsToCopy.Enqueue(name);
        }
        if (!isCopying && m_effectsToCopy.Count > 0) StartRoutine(StateCopyAhead());
    }

    private IEnumerator StateCopyAhead()
    {
        while (m_effectsToCopy.Count > 0)
        {
            yield return null;
            for (int i = 0; i < CopiesAtOnce && m_effectsToCopy.TryDequeue(out string? name); i++)
            {
                if (m_spareEffects.TryGetValue(name, out Stack<SceneObject>? spares)) spares.Push(MakeSpare(m_effectTemplates[name]));
            }
        }
    }

    /// <summary>With the copies that wait for their next use.</summary>
    protected void ForgetEffect(string name)
    {
        m_effectTemplates.Remove(name);
        m_spareEffects.Remove(name);
        if (!m_effectCache.Remove(name, out List<PooledEffect>? copies)) return;
        foreach (PooledEffect copy in copies)
            if (copy.SceneObject != null) Destroy(copy.SceneObject);
    }

    private SceneObject MakeEffect(SceneObject template, Vector3 position, Quaternion rotation, Transform? parent)
    {
        if (!m_spareEffects.TryGetValue(template.Name, out Stack<SceneObject>? spares) || !spares.TryPop(out SceneObject? spare))
            return Copy(template, position, rotation, parent);
        UseSpare(spare, position, rotation, parent);
        return spare;
    }
}
