namespace Vandrix;

/// <summary>Makes and clears the navigation of a test stage, for four buttons.</summary>
public sealed class NavMeshBakeTester : NavMeshBaker<NavMeshBakeTester>;
