/*
 * Flips the setting that marks team mates and shows it as ON or OFF.
 */
namespace Vandrix;

/// <summary>Whether team mates are marked.</summary>
public sealed class KyConfigMenuContentVisibleFriend : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsVisibleFriend; set => KyConfigParam.IsVisibleFriend = value; }

    /// <summary>
    /// Fixed words do not depend on the loaded texts.
    /// </summary>
    protected override string ValueText => IsOn ? "ON" : "OFF";
}
