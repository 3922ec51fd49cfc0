namespace Vandrix;

/// <summary>Shows some objects from the lowest quality on, and others from the third.</summary>
public sealed class KyBattleFxQualityOnOff : QualitySwitch
{
    public SceneObject?[] m_goListLv1 = [], m_goListLv3 = [];

    public KyBattleFxQualityOnOff() => m_realTimeReflection = true;

    protected override void Apply(int level)
    {
        YbUtility.SetIsSceneObjectActiveArray(m_goListLv1, level >= 1);
        YbUtility.SetIsSceneObjectActiveArray(m_goListLv3, level >= 3);
    }
}
