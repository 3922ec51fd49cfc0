/*
 * Declares the setup, synchronisation, count and creation calls for the posts of a hero's fence.
 * Each of them throws NotSupportedException, so no parameter is kept, no post is made and
 * CoilCount yields no number.
 */
namespace Vandrix;

/// <summary>Keeps the two posts of a hero's fence.</summary>
public sealed class KyBattleSkillTeslaCoilHero : Component, ISynchronizableHeroComponent
{
    public void SetParameters(
        float activationDuration, float damageInterval, float pushPower, float width, float warpMargin, float navmeshObstacleSizeX,
        KySkillParamGrowth skill) => throw new NotSupportedException();
    public void PrepareSync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public void ApplySync(structure.SyncHeroInfo syncInfo) => throw new NotSupportedException();
    public int CoilCount => throw new NotSupportedException();
    public void CreateNewCoil(battle.ATK_ATTR attr) => throw new NotSupportedException();
}
