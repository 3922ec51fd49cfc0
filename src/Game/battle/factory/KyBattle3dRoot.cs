namespace Vandrix;

/// <summary>What stands in the battle without a parent hangs here, and goes with the scene.</summary>
public sealed class KyBattle3dRoot : Singleton<KyBattle3dRoot>
{
    public static void Regist(SceneObject? aGo, bool aIsWorldPositionStays)
    {
        if (IsValid && aGo != null) aGo.Transform.SetParent(Instance.Transform, aIsWorldPositionStays);
    }
}
