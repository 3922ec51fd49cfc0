/*
 * Binds the materials of a hero's renderers to controls and writes team tint, outline, glow and
 * shadow through them. BindMaterials fills m_matInfoList, and the public methods do nothing until
 * IsReady holds. The colours come from m_currentHeroColor and m_isBlueTeam; after either changes,
 * ApplyParameters must run to carry it into materials that are bound already. A control has a
 * usual value, set by Settle, and may show a passing one over it until it is reverted.
 */
namespace Vandrix;

// What the aura writes into the hero's materials.
public sealed partial class KyBattleFxHeroExecSkillAura
{
    // Heroes are drawn after the marks on the floor, numbered materials before all others.
    private const int NumberedQueue = 3001, NamedQueue = 3002;

    private readonly List<KyMaterialInfo> m_matInfoList = [];

    private Color TeamTint => m_isBlueTeam ? m_currentHeroColor.AddGroupColorBlue : m_currentHeroColor.AddGroupColorRed;
    private Color TeamOutline => m_isBlueTeam ? m_currentHeroColor.GroupBlueOutlineColor : m_currentHeroColor.GroupRedOutlineColor;
    private Color TeamAura => m_isBlueTeam ? m_currentHeroColor.SpecialAuraColorBlue : m_currentHeroColor.SpecialAuraColorRed;

    /// <param name="forceUpdate">also while it runs already</param>
    public void StartAura(bool forceUpdate)
    {
        if (!IsReady() || (!forceUpdate && m_auraState == EAuraState.Running)) return;
        foreach (KyMaterialInfo info in m_matInfoList)
        {
            info.AuraColorCtrl?.SetColor(TeamAura);
            info.AuraMagCtrl?.SetValue(m_currentHeroColor.SpecialAuraMagnitude);
            info.AuraColorScaleCtrl?.SetValue(m_currentHeroColor.SpecialAuraColorScale);
            // The width is settled as the usual value, not laid over it, so EndAura has to settle
            // the normal width again; a revert alone would keep the wide one.
            if (isSwitchToBigOutLineWhileAura) Settle(info.AuraWidthCtrl, m_currentHeroColor.BigOutlineWidth);
        }
        m_auraState = EAuraState.Running;
    }

    /// <param name="forceUpdate">also while it does not run</param>
    public void EndAura(bool forceUpdate)
    {
        if (!IsReady() || (!forceUpdate && m_auraState != EAuraState.Running)) return;
        foreach (KyMaterialInfo info in m_matInfoList)
        {
            info.AuraColorCtrl?.RevertColor();
            info.AuraMagCtrl?.RevertValue();
            info.AuraColorScaleCtrl?.RevertValue();
            if (isSwitchToBigOutLineWhileAura) Settle(info.AuraWidthCtrl, m_currentHeroColor.OutlineWidth);
        }
        m_auraState = EAuraState.None;
    }

    public bool SetHeroColor(Color aColor) => Paint(static info => info.HeroColorCtrl, aColor);
    public bool RevertColor() => Paint(static info => info.HeroColorCtrl, null);
    /// <summary>
    /// The outline shares its control with the glow, so this colour replaces that of a running
    /// aura, and starting or ending the aura replaces this one.
    /// </summary>
    public bool SetHeroOutLineColor(Color aColor) => Paint(static info => info.AuraColorCtrl, aColor);
    public bool RevertOutLineColor() => Paint(static info => info.AuraColorCtrl, null);

    /// <summary>The value is the usual one from now on.</summary>
    private static void Settle(KyMaterialPropertyControllerFloat? control, float value, bool isShown = true)
    {
        if (control is null) return;
        // The default goes first, since the revert is to show the new one; with isShown false a
        // passing value stays until a later revert.
        control.SetDefaultValue(value);
        if (isShown) control.RevertValue();
    }

    private static void Settle(KyMaterialColorController? control, Color color, bool isShown = true)
    {
        if (control is null) return;
        control.DefaultColor = color;
        if (isShown) control.RevertColor();
    }

    private static T? Bind<T>(Renderer renderer, Material material, string property) where T : MaterialBinding, new()
    {
        var control = new T { RendererLink = renderer };
        // A control that cannot take the property is disposed at once, because no KyMaterialInfo
        // will hold it, and the caller gets null.
        if (control.SetMaterial(material, false, property)) return control;
        control.Dispose();
        return null;
    }

    /// <param name="color">none: the usual one</param>
    private bool Paint(Func<KyMaterialInfo, KyMaterialColorController?> controlOf, Color? color)
    {
        if (!IsReady()) return false;
        foreach (KyMaterialInfo info in m_matInfoList)
        {
            if (color is { } given) controlOf(info)?.SetColor(given);
            else controlOf(info)?.RevertColor();
        }
        // True means that the aura was ready, even if no material has the property.
        return true;
    }

    private void BlendBody(float ratio, Color target, bool isForward)
    {
        foreach (KyMaterialInfo info in m_matInfoList) info.HeroColorCtrl?.SetLerpColor(ratio, target, isForward);
    }

    private void ApplyParameters()
    {
        foreach (KyMaterialInfo info in m_matInfoList) Apply(info);
        // Apply has just settled the width without regard to the aura, so a running one is written
        // again to bring back its wide outline and to show the new team's glow.
        if (m_auraState == EAuraState.Running) StartAura(true);
        else EndAura(true);
    }

    private void Apply(KyMaterialInfo info)
    {
        bool hasAura = m_auraState == EAuraState.Running;
        // While the hero skill flashes, only the usual tint changes; showing it would cut into the
        // blend, and EnterReady shows it afterwards through RevertColor.
        Settle(info.HeroColorCtrl, TeamTint, isShown: m_stateTableTask.GetCurrentState() != EState.Running);
        Settle(info.AuraColorCtrl, TeamOutline, isShown: !hasAura);
        Settle(info.AuraColorScaleCtrl, m_currentHeroColor.DefaultOutlineColorScale, isShown: !hasAura);
        Settle(info.AuraWidthCtrl, isBigOutLine ? m_currentHeroColor.BigOutlineWidth : m_currentHeroColor.OutlineWidth);
        Settle(info.ShadowColorCtrl, m_currentHeroColor.ShadowColor);
    }

    private void BindMaterials()
    {
        // Without this a second binding would add a second set of controls for the same materials.
        ClearMaterials();
        foreach (Renderer renderer in GetComponentsInChildren<Renderer>(IsIncludeInactiveRenderer))
        {
            // Effects that happen to hang on the hero are not its body, and go back to the cache.
            if (renderer is ParticleRenderer || renderer.SceneObject.Layer == LayerId.Fx) continue;
            foreach (Material? material in renderer.Materials)
                if (material != null) Bind(renderer, material);
        }
    }

    private void Bind(Renderer renderer, Material material)
    {
        // The last part of the name decides: "hero_body_01 (Instance)" gives "01", a number, and
        // so queue 3001; "hero_fix" gives "fix", and so queue 3002 and no shadow control.
        string key = material.Name.Replace(" (Instance)", "").Split('_')[^1];
        material.RenderQueue = int.TryParse(key, out _) ? NumberedQueue : NamedQueue;
        var info = new KyMaterialInfo
        {
            HeroColorCtrl = Bind<KyMaterialColorController>(renderer, material, "_AddColor"),
            AuraColorCtrl = Bind<KyMaterialColorController>(renderer, material, "_OutlineColor"),
            AuraMagCtrl = Bind<KyMaterialPropertyControllerFloat>(renderer, material, "_AuraNoiseMag"),
            AuraColorScaleCtrl = Bind<KyMaterialPropertyControllerFloat>(renderer, material, "_OutlineColorScale"),
            AuraWidthCtrl = Bind<KyMaterialPropertyControllerFloat>(renderer, material, "_Outline"),
            ShadowColorCtrl = key == "fix" ? null : Bind<KyMaterialColorController>(renderer, material, "_SColor"),
        };
        // With no property bound there is nothing to drive or dispose, so the material is left
        // out, though its render queue stays changed.
        if (!info.IsValid) return;
        // Apply does not touch the noise, so its resting value of 0 is set once here, and
        // EndAura's revert returns to it.
        Settle(info.AuraMagCtrl, 0);
        Apply(info);
        m_matInfoList.Add(info);
    }

    private void ClearMaterials()
    {
        foreach (KyMaterialInfo info in m_matInfoList) info.Clear();
        m_matInfoList.Clear();
    }

    /// <summary>The driven properties that one material has.</summary>
    private sealed class KyMaterialInfo
    {
        public KyMaterialColorController? HeroColorCtrl, AuraColorCtrl, ShadowColorCtrl;
        public KyMaterialPropertyControllerFloat? AuraMagCtrl, AuraColorScaleCtrl, AuraWidthCtrl;

        public bool IsValid => Array.Exists(All, static control => control is not null);

        /// <summary>
        /// IsValid and Clear both go through this list, so a control missing from it would not be
        /// disposed.
        /// </summary>
        private MaterialBinding?[] All => [HeroColorCtrl, AuraColorCtrl, AuraMagCtrl, AuraColorScaleCtrl, AuraWidthCtrl, ShadowColorCtrl];

        public void Clear()
        {
            foreach (MaterialBinding? control in All) control?.Dispose();
        }
    }
}
