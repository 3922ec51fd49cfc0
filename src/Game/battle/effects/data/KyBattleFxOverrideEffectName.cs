/*
 * Enters its list into the shared table of KyBattleUtility at start, keyed by hero id, and takes
 * those ids out again on destruction, unless the application is already quitting.
 */
namespace Vandrix;

/// <summary>Gives heroes other effects for some skills as long as its object lives.</summary>
public sealed class KyBattleFxOverrideEffectName : Component
{
    public List<KyBattleUtility.OverrideSkillEffectNameProperty> overrideSkillEffectNames = [];

    private bool isOnApplicationQuit;

    public List<KyBattleUtility.OverrideSkillEffectNameProperty> OverrideSkillEffectNames => overrideSkillEffectNames;

    protected override void StartStep()
    {
        // When two entries name the same hero, the later one in the list stays.
        foreach (var entry in overrideSkillEffectNames) KyBattleUtility.OverrideSkillNameProperties[entry.heroID] = entry;
    }

    protected override void QuitStep() => isOnApplicationQuit = true;

    protected override void DestructionStep()
    {
        if (isOnApplicationQuit) return;
        foreach (var entry in overrideSkillEffectNames) KyBattleUtility.OverrideSkillNameProperties.Remove(entry.heroID);
    }
}
