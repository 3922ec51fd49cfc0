namespace Vandrix;

/// <summary>Ends an effect softly: nothing more is emitted, and the object goes when its particles have had their time.</summary>
public sealed class KyBattleFxDisableEmitterThenDestroyForScript : Component
{
    public float Time = 1;

    public void StartDestroy()
    {
        DisableEmitter();
        Destroy(SceneObject, Time);
    }

    public void DisableEmitter() => YbUtility.SetParticleEmitEnable(SceneObject, false);
}
