using System.Collections;

namespace Vandrix;

/// <summary>Plays an effect on every land of the stage, in an order of chance, and is gone.</summary>
public sealed class KyBattleFxEmitBaseRandom : SubEffectEmitter
{
    /// <summary>Seconds from one land to the next; below 0 for all at once.</summary>
    public float m_interval = -1;

    protected override IEnumerator _crtnUpdate()
    {
        yield return null;
        if (m_delay >= 0) yield return new WaitSeconds(m_delay);
        List<KyStageLand> lands = [.. KyBattleController.GetAllLandPoint() ?? []];
        for (int i = 0; i < lands.Count; i++)
        {
            int other = Randoms.Range(0, lands.Count);
            (lands[i], lands[other]) = (lands[other], lands[i]);
        }
        foreach (KyStageLand land in lands)
        {
            Emit(land.Transform.Position, land.Transform.Rotation, land.Transform);
            if (m_interval >= 0) yield return new WaitSeconds(m_interval);
        }
        Destroy(SceneObject);
    }
}
