/*
 * Sets up a match against one bot and switches its AI off, so that it stays where a test puts it.
 * PutOnMiddle and SendHome work out a place and hand it to Put, which warps the hero. Dispose ends
 * the battle.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>A match of two heroes who stand where they are put.</summary>
internal sealed class StageDuel : IDisposable
{
    public StageDuel(string hero = "an00", string arena = "st01")
    {
        Battle = BattleStage.Match(hero, friends: [], enemies: [new Bot("he00", 1)], arena: arena);
        Enemy.GetComponentInChildren<KyBattleHeroAIBt>()!.IsEnableAI = false;
        Battle.Wait(1);
    }

    public BattleStage Battle { get; }
    public KyBattleHeroControl Own => Battle.Own;
    public KyBattleHeroControl Enemy => Battle.Enemies[0];
    /// <summary>
    /// Found by its place at the origin; Single throws unless exactly one land lies there.
    /// </summary>
    public KyStageLand Middle => Battle.Lands.Single(static land => land.Transform.Position is { X: 0, Z: 0 });
    public static KyStage Stage => BattleStage.Find<KyStage>()!;

    public void Put(KyBattleHeroControl hero, Vector3 place, float yaw = 0)
    {
        hero.Warp(place, Maths.Euler(0, yaw, 0), true);
        // A few frames let the land notice the arrival before the caller reads it.
        Battle.Step(3);
    }

    /// <param name="ahead">metres from the middle land's key towards red's home</param>
    public void PutOnMiddle(KyBattleHeroControl hero, float ahead) => Put(hero, Middle.Transform.Position + Vector3.UnitZ * ahead);

    public void SendHome(KyBattleHeroControl hero) => Put(hero, KyBattleController.GetRespawnPoint(hero.Hero.GroupId, 1)!.Position);

    public void Dispose() => Battle.Dispose();
}
