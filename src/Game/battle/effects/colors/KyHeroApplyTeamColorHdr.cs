/*
 * Colours the emission of one renderer's materials by team. The team comes in through
 * SetTeamColor, either from Init, which also takes over the hero's user id, or from whoever sends
 * team colours to effect handlers. From creation to destruction the component is also registered
 * with the lobby's colour changer.
 */
namespace Vandrix;

/// <summary>Lets something that a hero carries glow in the team's colour; without a team it glows blue.</summary>
public sealed class KyHeroApplyTeamColorHdr : Component, ITeamColorEffectHandler, ILobbyTeamColorChange
{
    public TeamColorHdr m_EmissionColor = new();

    public int OwnerUserId { get; set; }

    public void Init(KyBattleHeroControl heroControl)
    {
        OwnerUserId = heroControl.UserId;
        SetTeamColor((EGroupId)heroControl.Hero.GroupId);
    }

    public void SetTeamColor(EGroupId groupId)
    {
        if (m_EmissionColor.m_Renderer == null) return;
        Color color = groupId == EGroupId.Red ? m_EmissionColor.m_RedTeamColor : m_EmissionColor.m_BlueTeamColor;
        foreach (Material? material in m_EmissionColor.m_Renderer.Materials)
            if (material != null) material.SetColor(m_EmissionColor.m_PropertyId, color);
    }

    protected override void CreationStep() => KyLobbyTeamColorChanger.Regist(this);
    protected override void DestructionStep() => KyLobbyTeamColorChanger.Unregist(this);

    [TemplateRecord]
    public sealed class TeamColorHdr
    {
        public Color m_BlueTeamColor, m_RedTeamColor;
        public Renderer? m_Renderer;
        [NotInTemplate] public int m_PropertyId = Shader.PropertyId("_EmissionColor");

        /// <summary>
        /// Only later colourings use the new property; materials coloured before keep what they
        /// were given.
        /// </summary>
        public void Init(string name) => m_PropertyId = Shader.PropertyId(name);
    }
}
