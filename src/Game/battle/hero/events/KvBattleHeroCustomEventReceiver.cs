namespace Vandrix;

/// <summary>Runs the named commands of a model's clips.</summary>
public interface KvBattleHeroCustomEventReceiver
{
    void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams);
}
