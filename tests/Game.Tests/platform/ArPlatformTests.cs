/*
 * Runs the ARCore and the ARKit platform through the same course in a simulated room: find a
 * plane, set an anchor, move it, scale and turn the world, restart. The state is followed through
 * Status, and what the camera looks at is worked out by Focus from the platform's relative camera.
 */
using System.Numerics;
using Engine;
using Engine.Testing;
using Vandrix;
using Zt.Orv.Local;

namespace Game.Tests;

/// <summary>Both AR platforms over the simulated room.</summary>
public sealed class ArPlatformTests
{
    /// <summary>The place on the ground that the world's camera looks at.</summary>
    private static Vector3 Focus(AnchoredPlatform platform)
    {
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, platform.RelativeCameraRotation);
        // Follows the line of sight to height 0. From (0, 10, 0) along (0, -0.6, 0.8) the factor
        // is 10 / -0.6, and the result is (0, 0, 13.3). It needs a camera that is not level.
        return platform.RelativeCameraPosition - ahead * (platform.RelativeCameraPosition.Y / ahead.Y);
    }

    [Test]
    public void Anchor_holds_the_middle_of_the_screen_while_the_world_is_scaled_and_turned([Values] bool isInstallable)
    {
        using var data = new TemporaryData();
        using var stage = new Stage();
        if (isInstallable) Trouble.Write("ar old");
        using AnchoredPlatform platform = isInstallable ? ARCoreARPlatform.Create() : ARKitARPlatform.Create();
        platform.Initialize();
        stage.Until(() => platform.Status == ARStatus.WaitingAnchor, "the table is found");
        Assert.That(platform.IsRaycastedPlaneExists(), Is.False);
        platform.WorldScale = new Vector3(100);
        platform.CreateAnchor();
        stage.Step();
        Assert.That(platform.Status, Is.EqualTo(ARStatus.Tracking));

        var middle = new Vector2(Application.Screen.Width, Application.Screen.Height) / 2;
        platform.MoveAnchor(middle, middle + new Vector2(200, 100));
        stage.Step();
        Vector3 focus = Focus(platform);
        // The focus must be away from the origin, since scaling and turning would leave the origin
        // in place anyway.
        Assert.That(focus.Length(), Is.GreaterThan(5));
        platform.WorldScale = new Vector3(40);
        platform.WorldRotation = Maths.Euler(0, -70, 0);
        stage.Step();
        Assert.That(Vector3.Distance(Focus(platform), focus), Is.LessThan(0.1));

        platform.Restart();
        stage.Until(() => platform.Status == ARStatus.WaitingAnchor, "the table is found again");
        Assert.That(Focus(platform).Length(), Is.LessThan(0.1));
    }
}
