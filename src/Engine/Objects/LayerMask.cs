/*
 * Keeps a set of layers as the bits of one int, bit n for layer n, and translates between layer
 * numbers and names through a fixed table.
 */
namespace Engine;

/// <summary>A set of layers, and the layers' names.</summary>
public readonly record struct LayerMask(int Bits)
{
    /// <summary>
    /// The index is the layer's number: "Hero" is 12, so its bit is 4096.
    /// </summary>
    private static readonly string[] s_names =
    [
        "Default", "", "Ignore Raycast", "", "", "", "", "",
        "Attack", "BattleObj", "LandObjSSAO", "SecondBody", "Hero", "LandObj", "Camera", "StageCollider",
        "Fx", "MovableObj", "HideArea", "DischargeArea", "UI_3D", "BuffDebuffArea", "KillerObj", "UI_OverrayEffect",
        "LiveArea", "BulletObj", "CutIn", "StageColliderNoHitHero", "DistortionObj", "AR", "BattleArea", "",
    ];

    public static IEnumerable<string> Names => s_names.Where(static n => n.Length > 0);

    /// <summary>-1 for an unknown name.</summary>
    public static int NameToLayer(string name) => name.Length == 0 ? -1 : Array.IndexOf(s_names, name);

    /// <summary>"" for a layer without a name.</summary>
    public static string LayerToName(int layer) => layer is >= 0 and < 32 ? s_names[layer] : "";

    /// <summary>Unknown names are left out.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        int bits = 0;
        // The check keeps out -1, whose shift would set bit 31. "Attack" and "Hero" give 256 +
        // 4096 = 4352.
        foreach (string name in names)
            if (NameToLayer(name) is >= 0 and int layer) bits |= 1 << layer;
        return new LayerMask(bits);
    }

    public bool Contains(int layer) => (Bits >> layer & 1) != 0;
    public static implicit operator int(LayerMask mask) => mask.Bits;
    /// <summary>
    /// Takes bits, not a layer number: 5 means layers 0 and 2.
    /// </summary>
    public static implicit operator LayerMask(int bits) => new(bits);
}
