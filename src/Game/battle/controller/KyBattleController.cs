namespace Vandrix;

/// <summary>Leads a battle; also the lobby and the stage maker have one.</summary>
public sealed class KyBattleController : Singleton<KyBattleController>
{
    public KyCameraManager? m_CameraManager;
}
