namespace Vandrix;

/// <summary>Lets the glowing parts of a hero shine in its team's colour.</summary>
public sealed class KyHeroApplyTeamColor : Component, ITeamColorEffectHandler, ILobbyTeamColorChange
{
    public TeamColor EmissionColor = new();

    public int OwnerUserId { get; set; }

    /// <summary>Other groups than the two teams change nothing.</summary>
    public void SetTeamColor(EGroupId groupId) => EmissionColor.SetColor(groupId);

    protected override void CreationStep() => KyLobbyTeamColorChanger.Regist(this);
    protected override void DestructionStep() => KyLobbyTeamColorChanger.Unregist(this);

    /// <summary>A colour of a renderer's materials, for each team.</summary>
    [TemplateRecord]
    public sealed class TeamColor
    {
        public Color BlueTeamColor, RedTeamColor;
        public Renderer? TargetRenderer;

        /// <summary>
        /// For models whose mesh marks the places that wear the team's colour: the renderer's tint is set, not its materials.
        /// </summary>
        public bool IsTint;

        private int m_propertyId = Shader.PropertyId("_EmissionColor");

        public void Init(string shaderProperty) => m_propertyId = Shader.PropertyId(shaderProperty);

        public void SetColor(EGroupId groupId)
        {
            if (TargetRenderer == null || groupId is not (EGroupId.Blue or EGroupId.Red)) return;
            Color color = groupId == EGroupId.Blue ? BlueTeamColor : RedTeamColor;
            if (IsTint)
            {
                TargetRenderer.Tint = color;
                return;
            }
            foreach (Material? material in TargetRenderer.Materials)
                if (material != null) material.SetColor(m_propertyId, color);
        }
    }
}
