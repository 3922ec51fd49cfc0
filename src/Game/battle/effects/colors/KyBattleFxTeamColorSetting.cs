/*
 * Colours an effect by swapping whole materials instead of writing values into them. SetTeamColor
 * reads the bloom setting once and applies the matching material to each renderer, projector and
 * trail renderer that is set. Renderers and projectors share MaterialChoice; trail renderers have
 * a set of their own because they need two materials for each team. From creation to destruction
 * the component is registered with KyLobbyTeamColorChanger.
 */
namespace Vandrix;

/// <summary>Gives an effect's renderers and projectors the materials of its team.</summary>
public sealed class KyBattleFxTeamColorSetting : Component, ITeamColorEffectHandler, ILobbyTeamColorChange
{
    public Setting[] m_Settings = [];
    public ProjectorSetting[] m_ProjectorSettings = [];
    public TrailRendererSetting[] m_TrailRendererSettings = [];

    /// <summary>
    /// SetTeamColor doesn't read this; the colour depends on the group it is given alone.
    /// </summary>
    private int m_ownerUserId;

    public int OwnerUserId { get => m_ownerUserId; set => m_ownerUserId = value; }

    public void SetTeamColor(EGroupId groupId)
    {
        // For any other group the present materials stay, so there is no way back to a neutral
        // look through this method.
        if (groupId is not (EGroupId.Blue or EGroupId.Red)) return;
        // Bloom is read at the time of the call; a later change of quality shows only when the
        // team colour is set again.
        bool isBloom = EffectColors.IsBloom, isBlue = groupId == EGroupId.Blue;
        foreach (Setting setting in m_Settings)
            if (setting.m_TargetRenderer != null) setting.m_TargetRenderer.Material = setting.Choose(isBloom, isBlue);
        foreach (ProjectorSetting setting in m_ProjectorSettings)
            if (setting.m_TargetProjector != null) setting.m_TargetProjector.Material = setting.Choose(isBloom, isBlue);
        foreach (TrailRendererSetting setting in m_TrailRendererSettings)
        {
            if (setting.m_TargetRenderer == null) continue;
            // Body and trail are taken from the same set, so the two can't end up with different
            // teams or qualities.
            TrailRendererSetting.TeamColorMaterials set = isBloom ? setting.m_Bloom : setting.m_NonBloom;
            setting.m_TargetRenderer.Material = isBlue ? set.m_BlueMain : set.m_RedMain;
            setting.m_TargetRenderer.TrailMaterial = isBlue ? set.m_BlueTrail : set.m_RedTrail;
        }
    }

    /// <summary>Those of the renderers, for both teams and both qualities.</summary>
    public List<Material> GetMaterials() =>
    [
        .. m_Settings
            .SelectMany(static setting => new[] { setting.m_Bloom, setting.m_NonBloom })
            .SelectMany(static set => new[] { set.m_Blue, set.m_Red })
            .OfType<Material>(),
    ];

    protected override void CreationStep() => KyLobbyTeamColorChanger.Regist(this);
    /// <summary>
    /// Undoes the registration made in CreationStep; the two must stay paired.
    /// </summary>
    protected override void DestructionStep() => KyLobbyTeamColorChanger.Unregist(this);

    /// <summary>One material for each team, with bloom and without.</summary>
    [TemplateRecord]
    public abstract class MaterialChoice
    {
        /// <summary>
        /// Both sets exist from the start, so Choose can read an unfilled setting and returns null
        /// for it.
        /// </summary>
        public TeamColorMaterials m_Bloom = new(), m_NonBloom = new();

        internal Material? Choose(bool isBloom, bool isBlue)
        {
            // Quality is chosen first and team second: without bloom, red gives m_NonBloom.m_Red.
            TeamColorMaterials set = isBloom ? m_Bloom : m_NonBloom;
            return isBlue ? set.m_Blue : set.m_Red;
        }

        [TemplateRecord]
        public sealed class TeamColorMaterials
        {
            public Material? m_Blue, m_Red;
        }
    }

    public sealed class Setting : MaterialChoice
    {
        public Renderer? m_TargetRenderer;
    }

    public sealed class ProjectorSetting : MaterialChoice
    {
        public Projector? m_TargetProjector;
    }

    [TemplateRecord]
    public sealed class TrailRendererSetting
    {
        public ParticleRenderer? m_TargetRenderer;
        /// <summary>
        /// Choosing here is done by SetTeamColor itself, as one choice has to yield a main and a
        /// trail material.
        /// </summary>
        public TeamColorMaterials m_Bloom = new(), m_NonBloom = new();

        [TemplateRecord]
        public sealed class TeamColorMaterials
        {
            public Material? m_BlueMain, m_BlueTrail, m_RedMain, m_RedTrail;
        }
    }
}
