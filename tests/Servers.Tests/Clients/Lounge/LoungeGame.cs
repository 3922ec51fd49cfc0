using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: the game in a lounge.</summary>
internal static class LoungeGame
{
    public static bool IsThere => KyLobbyMain.IsValid && KyLobbyMain.Instance.IsReadyLobbySystem;
    public static KyBattleManagerLobby Manager => (KyBattleManagerLobby)KyBattleManagerSwitcher.battleManager!;
    public static KyLobbyHeroControl Own => KyLobbyMain.Instance.OwnerHero!;

    /// <summary>As the home's button does.</summary>
    public static void Enter() => KyLobbyUtility.MovePublicLounge(0, 0).Subscribe(static _ => { }, static error => Log.Uncaught(error));

    /// <summary>Whose heroes stand here, the own one included.</summary>
    public static int[] Members() => [.. Manager.AllPlayerList.Select(static hero => hero.UserId).Order()];

    /// <summary>Once a frame, in place of the player's hand.</summary>
    public static void RunInCircles()
    {
        float angle = Time.FrameCount * 0.04f;
        KyBattleController.OnInputStick(new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)), false, Time.FrameCount / 10 % 128);
    }

    public static Dictionary<int, Vector3> Places() =>
        Manager.AllPlayerList.ToDictionary(static hero => hero.UserId, static hero => hero.Transform.Position);
}
