namespace Vandrix;

/// <summary>In a scene for trying things, lets the local hero play by itself or gives all computer players one tree.</summary>
public sealed class KyBattleDebugAi : Singleton<KyBattleDebugAi>
{
    public bool m_isDefaultEnableAiMyself;
    public ExternalBehavior? m_testBt;
    public int m_aiLevel;

    public static bool IsDefaultEnableAiMyself => IsValid && Instance.m_isDefaultEnableAiMyself;
    public static ExternalBehavior? TestBt => IsValid ? Instance.m_testBt : null;
    public static int AiLevel => IsValid ? Instance.m_aiLevel : 0;
}
