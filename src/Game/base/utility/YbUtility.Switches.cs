namespace Vandrix;

public static partial class YbUtility
{
    /// <summary>Shows or hides all that is drawn. A hero's main model stays hidden while another one stands in for it.</summary>
    /// <param name="ignoreNames">objects whose names contain one of these stay as they are</param>
    public static void SetRendererEnable(SceneObject? sceneObject, bool enable, IReadOnlyList<string>? ignoreNames = null)
    {
        if (sceneObject == null) return;
        var substitute = sceneObject.GetComponentInChildren<KyBattleHeroSubstituteControl>();
        string hidden = enable && substitute != null && substitute.isUsingSubModel ? substitute.GetMainModelRendererName() : "";
        foreach (Renderer renderer in sceneObject.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            string name = renderer.SceneObject.Name;
            if (ignoreNames is not null && HasAny(name, ignoreNames)) continue;
            if (hidden.Length > 0 && name.Contains(hidden)) continue;
            renderer.Enabled = enable;
        }
    }

    // PERF: "Any" would make a delegate for each renderer.
    private static bool HasAny(string text, IReadOnlyList<string> parts)
    {
        for (int i = 0; i < parts.Count; i++)
            if (text.Contains(parts[i])) return true;
        return false;
    }

    public static void SetColliderEnable(SceneObject? sceneObject, bool enable)
    {
        if (sceneObject != null) SetColliderEnabledArray(enable, sceneObject.GetComponentsInChildren<Collider>(includeInactive: true));
    }

    public static void SetColliderEnabledArray(bool enable, Collider?[]? colliders)
    {
        if (colliders is null) return;
        foreach (Collider? collider in colliders) SetComponentEnable(collider, enable);
    }

    public static void SetColliderEnabledParams(bool enable, params Collider?[]? colliders) => SetColliderEnabledArray(enable, colliders);

    /// <summary>Inactive objects are left alone.</summary>
    public static void SetParticleEmitEnable(SceneObject? sceneObject, bool enable)
    {
        if (sceneObject == null) return;
        foreach (ParticleSystem particle in sceneObject.GetComponentsInChildren<ParticleSystem>()) particle.Emission = enable;
    }

    /// <summary>Each system keeps its alpha.</summary>
    public static void SetParticleColor(SceneObject? sceneObject, Color color)
    {
        if (sceneObject == null) return;
        foreach (ParticleSystem particle in sceneObject.GetComponentsInChildren<ParticleSystem>(includeInactive: true))
            (particle.StartColor, particle.StartColorTo) = (color with { A = particle.StartColor.A }, null);
    }

    /// <summary>The first material in the object's renderers, as their own copy, whose name ends so.</summary>
    public static Material? GetMaterialSurfix(SceneObject? sceneObject, string? suffix)
    {
        if (sceneObject == null || string.IsNullOrEmpty(suffix)) return null;
        foreach (Renderer renderer in sceneObject.GetComponentsInChildren<Renderer>())
            foreach (Material? material in renderer.Materials)
                if (material != null
                    && material.Name.Replace(" (Instance)", "").Replace("(Instance)", "").EndsWith(suffix, StringComparison.Ordinal))
                    return material;
        return null;
    }

    /// <summary>The only material, or the first whose name has at most three underscores.</summary>
    public static Material? GetMainMaterialForHero(Material[]? materials) => materials switch
    {
        null => null,
        [var only] => only,
        _ => Array.Find(materials, static material => material.Name.Count('_') < 4),
    };
}
