using System.Numerics;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: what stands about in the lounge's square.</summary>
internal static class Fairground
{
    public static bool IsHost => KyLobbyNetworkController.IsHostUser();
    public static Vector3 OwnPlace => LoungeGame.Own.Transform.Position;
    public static (int Blue, int Red) Score => (LoungeGame.Ball.BlueScore, LoungeGame.Ball.RedScore);
    public static Vector3 BallPlace => LoungeGame.Ball.Transform.Position;

    /// <summary>From the ball, along the ground, one long.</summary>
    public static Vector3 WayToRedGoal => ((new Vector3(-57.4f, 0, 18) - BallPlace) with { Y = 0 }).Normalized();

    public static void Put(Vector3 place) => LoungeGame.Own.Warp(place, Quaternion.Identity, true);

    /// <summary>An object of the stage, by the end of its name's path.</summary>
    public static Transform Find(string name)
    {
        List<Transform> all = SceneObject.FindAll<Transform>();
        return all.Find(found => found.Name == name)!;
    }

    public static bool IsShown(string name)
    {
        List<Transform> all = SceneObject.FindAll<Transform>();
        return all.Exists(found => found.Name.StartsWith(name, StringComparison.Ordinal) && found.SceneObject.ActiveInHierarchy);
    }
}
