using System.Numerics;

namespace Game.Tests;

public sealed class LoungeReturnTests
{
    [Test]
    public void Those_who_come_back_from_one_battle_do_not_stand_inside_each_other()
    {
        using var stage = new TableStage();
        KyGameStatus status = new SceneObject("Status").AddComponent<KyGameStatus>();
        var root = new SceneObject("Lounge");
        root.SetActive(false);
        KyLobbyStage lounge = root.AddComponent<KyLobbyStage>();
        KyLobbyAdapter gate = root.AddComponent<KyLobbyAdapter>();
        BoxCollider area = new SceneObject("Area").AddComponent<BoxCollider>();
        area.Size = new Vector3(6, 1, 1.5f);
        lounge.m_heroPopAreaFromBattle = [new() { Adapter = gate, PopCollider = area }];

        List<structure.Player> players =
            [.. Enumerable.Range(1, 10).Select(static id => new structure.Player { user = new() { userId = id } })];
        status.battleRoom = new("room", 1, 0, 0, 0, 0, players[..5], players[5..], [], default, 0, null);
        Vector3[] places = [.. players.Select(player =>
        {
            status.userId = player.user!.userId;
            return lounge.GetHeroPopPointFromBattle(gate.AdapterId)!.Value.Pos;
        })];
        for (int one = 0; one < places.Length; one++)
            for (int other = 0; other < one; other++) Assert.That(Vector3.Distance(places[one], places[other]), Is.GreaterThan(1.2));
    }
}
