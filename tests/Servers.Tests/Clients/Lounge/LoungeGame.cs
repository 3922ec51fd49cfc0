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

    public static Dictionary<int, Vector3> Places() =>
        Manager.AllPlayerList.ToDictionary(static hero => hero.UserId, static hero => hero.Transform.Position);

    /// <summary>Steers the own hero, as the stick does; zero lets it go.</summary>
    public static void Steer(float x, float z) =>
        KyBattleController.OnInputStick(new Vector3(x, 0, z), false, x == 0 && z == 0 ? -1 : (int)(MathF.Atan2(x, z) * 64 / MathF.PI + 64));
}
