namespace Vandrix;

/// <summary>Says how fast a battle's time runs.</summary>
public sealed class KyBattleTimeScaleManager : Singleton<KyBattleTimeScaleManager>
{
    /// <summary>The speed of a replay: 1 as it was played, 0 standing still.</summary>
    [NotInTemplate] public float m_replayTimeScale = 1;
}
