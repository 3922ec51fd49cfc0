/*
 * Waits frame by frame until the battle's stage is ready, then gathers its lights once, drops the
 * directional ones and switches the rest by the quality level. Later level changes go over the
 * same list.
 */
namespace Vandrix;

/// <summary>Lets the small lights of a stage shine only at a high quality.</summary>
public sealed class KyStagePointLightManager : Singleton<KyStagePointLightManager>, KyConfigParam.IEventReceiver
{
    private readonly List<Light> m_pointLightList = [];
    private EWaitStageLoadState m_waitStageLoadState;

    public enum EWaitStageLoadState { None, Complete }

    public void OnQualityLevelChanged(int aLevel)
    {
        // aLevel is not read: the answer comes from KyConfigParam. Before the stage has been
        // gathered the list is empty, so an early change switches nothing.
        if (!KyConfigParam.IsValid) return;
        bool isOn = KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_POINT_LIGHT);
        foreach (Light light in m_pointLightList) YbUtility.SetComponentEnable(light, isOn);
    }

    protected override void FrameStep()
    {
        if (m_waitStageLoadState == EWaitStageLoadState.Complete || !KyBattleController.IsReadyStage()) return;
        m_waitStageLoadState = EWaitStageLoadState.Complete;
        KyBattleController.StageManager!.GetComponentsInChildren(m_pointLightList);
        m_pointLightList.RemoveAll(static light => light.Kind == LightKind.Directional);
        OnQualityLevelChanged(KyConfigParam.QualityLevel);
    }
}
