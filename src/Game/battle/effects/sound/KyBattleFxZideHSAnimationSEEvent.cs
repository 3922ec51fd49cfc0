namespace Vandrix;

/// <summary>Turns the numbered events of an effect's animation into the ticks of a clock.</summary>
public sealed class KyBattleFxZideHSAnimationSEEvent : Component
{
    public void OnAnimationSEEvent(int num) =>
        KyAudioManager.PlaySe3D($"se_oa00_sp01_clock_{num:00}", Transform.Position, 0, 0, false, false, null, -1, -1);
}
