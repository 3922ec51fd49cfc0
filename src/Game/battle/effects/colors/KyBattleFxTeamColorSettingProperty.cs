namespace Vandrix;

/// <summary>Writes its team's values into an effect's materials and particles.</summary>
public sealed class KyBattleFxTeamColorSettingProperty : YbComponent, ITeamColorEffectHandler, ILobbyTeamColorChange
{
    public KyBattleFxTeamColorSettingPropertyTarget[] m_settingList = [];

    private int m_ownerUserId;

    // A part that is still hidden is told its team before it knows its materials.
    private EGroupId? m_lastGroup;

    public int OwnerUserId { get => m_ownerUserId; set => m_ownerUserId = value; }

    public void SetTeamColor(EGroupId groupId) => AdaptProperty(groupId);

    public void AdaptProperty(EGroupId aGroupId)
    {
        m_lastGroup = aGroupId;
        bool isBloom = EffectColors.IsBloom;
        foreach (KyBattleFxTeamColorSettingPropertyTarget target in m_settingList) target.Adapt(aGroupId, isBloom);
    }

    protected override void _onAwake()
    {
        KyLobbyTeamColorChanger.Regist(this);
        foreach (KyBattleFxTeamColorSettingPropertyTarget target in m_settingList) target.Collect(withProjectors: true);
        EffectColors.OwnMaterials(SceneObject);
        if (m_lastGroup is { } group) AdaptProperty(group);
    }

    protected override void _onDestroy() => KyLobbyTeamColorChanger.Unregist(this);
}
