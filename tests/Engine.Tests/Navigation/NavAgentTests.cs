/*
 * Checks agents that walk on a mesh built from solid boxes. The floor's top lies at height 0 and
 * reaches from -20 to 20 both ways; walls become its children. The first call of Agent builds the
 * surface on the floor, so walls and further ground have to be in place before it. After that the
 * tests set a destination, a place or a move, let the stage step and compare positions.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class NavAgentTests
{
    private Stage _stage = null!;
    private SceneObject _root = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _root = Solids.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40)).SceneObject;
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private NavAgent Agent(Vector3 at, float speed = 6)
    {
        // A second agent uses the surface that the first one built.
        if (_root.GetComponent<NavSurface>() == null) _root.AddComponent<NavSurface>().Build();
        // The place is set before the agent is added, so that it starts from there and not from
        // the middle of the floor.
        NavAgent agent = new SceneObject("agent") { Transform = { Position = at } }.AddComponent<NavAgent>();
        (agent.Speed, agent.Acceleration) = (speed, 20);
        return agent;
    }

    private void Wall(Vector3 at, Vector3 size) => Solids.Box("wall", at, size).Transform.SetParent(_root.Transform);

    [Test]
    public void It_walks_round_a_wall_brakes_and_stops_at_its_distance()
    {
        // The wall reaches from z = -20 to 10, so the straight way is closed and the only gap is
        // beyond 10.
        Wall(new Vector3(0, 1, -5), new Vector3(1, 2, 30));
        NavAgent agent = Agent(new Vector3(-5, 0, 0));
        agent.StoppingDistance = 0.5f;
        agent.Destination = new Vector3(5, 0, 0);
        float fastest = 0;
        for (int i = 0; i < 300; i++)
        {
            _stage.Step();
            fastest = MathF.Max(fastest, agent.Velocity.Length());
            // The path is kept up to date: its first corner is where the agent stands, in every
            // frame.
            Assert.That(agent.Path.Corners[0], Is.EqualTo(agent.Transform.Position));
        }
        Assert.That(Vector3.Distance(agent.Transform.Position, new Vector3(5, 0, 0)), Is.EqualTo(0.5f).Within(0.25f));
        Assert.That(agent.Velocity.Length(), Is.LessThan(0.1f));
        // It must come close to its full speed of 6 but not exceed it, apart from rounding.
        Assert.That(fastest, Is.InRange(5.9f, 6.01f));
    }

    [Test]
    public void It_keeps_its_own_place_when_its_parent_moves_and_turns()
    {
        var hero = new SceneObject("hero");
        NavAgent agent = Agent(new Vector3(2.1f, 0, 1.1f));
        agent.Transform.SetParent(hero.Transform);
        hero.Transform.Position = new Vector3(7.1f, 0, 7.1f);
        hero.Transform.EulerAngles = new Vector3(0, 90, 0);
        // Checked before a step as well: the move of the parent must not show even within the same
        // frame.
        Assert.That(Vector3.Distance(agent.Transform.Position, new Vector3(2.1f, 0, 1.1f)), Is.LessThan(1e-3f));
        _stage.Step(3);
        Assert.That(Vector3.Distance(agent.Transform.Position, new Vector3(2.1f, 0, 1.1f)), Is.LessThan(1e-3f));
        // The warp brings it to its parent's place, so once it is switched off it has no offset
        // and follows the parent to zero.
        Assert.That(agent.Warp(hero.Transform.Position), Is.True);
        Assert.That(Vector3.Distance(agent.Transform.Position, new Vector3(7.1f, 0, 7.1f)), Is.LessThan(1e-3f));
        agent.Enabled = false;
        hero.Transform.Position = default;
        Assert.That(Vector3.Distance(agent.Transform.Position, default), Is.LessThan(1e-3f), "switched off, it is a child like others");
    }

    [Test]
    public void Moving_it_by_hand_slides_along_walls_and_stays_on_the_mesh()
    {
        Wall(new Vector3(3, 1, 0), new Vector3(1, 2, 40));
        NavAgent agent = Agent(default);
        agent.Move(new Vector3(9, 0, 4));
        // The wall's near face is at 2.5 and holds the agent's centre about 0.5 before it. Only
        // the part of the move that points into the wall is lost; the 4 along it are walked in
        // full.
        Assert.That(agent.Transform.Position.X, Is.InRange(1.8f, 2.2f));
        Assert.That(agent.Transform.Position.Z, Is.EqualTo(4).Within(1e-3f));
        agent.Transform.Position = new Vector3(-8, 0.5f, 0);
        Assert.That((agent.IsOnMesh, agent.Transform.Position.Y), Is.EqualTo((true, 0f)), "placing its object is a warp");
    }

    [Test]
    public void Off_the_mesh_it_takes_no_destination_and_comes_back_with_its_object()
    {
        NavAgent agent = Agent(new Vector3(0, 9, 0));
        Assert.That((agent.IsOnMesh, agent.HasPath), Is.EqualTo((false, false)));
        Assert.That(agent.Path.Status, Is.Not.EqualTo(PathStatus.Invalid),
            "who asks for a valid path first still sets a destination later");
        // Off the mesh a destination is refused with one error, which is taken from the stage
        // here.
        Assert.That(agent.SetDestination(default), Is.False);
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(1));
        agent.Transform.Position = new Vector3(0, 0.3f, 0);
        // 0.3 above the ground is near enough for the step to put the agent back on the mesh.
        _stage.Step();
        Assert.That(agent.IsOnMesh, Is.True);
        Assert.That(agent.SetDestination(new Vector3(5, 4, 0)), Is.True, "a destination above the ground is approached");
        Assert.That(agent.SetDestination(new Vector3(500, 0, 0)), Is.False, "one without any way leaves the old path");
        Assert.That(agent.HasPath, Is.True);
    }

    [Test]
    public void It_finds_its_own_types_mesh_also_when_that_is_built_later()
    {
        NavAgent agent = Agent(default);
        agent.AgentTypeId = 7;
        _stage.Step();
        // The floor already has a mesh, but one built for another type, which this agent must not
        // use.
        Assert.That(agent.IsOnMesh, Is.False);
        NavSurface surface = Solids.Box("other", new Vector3(0, -0.5f, 0), new Vector3(9, 1, 9)).SceneObject.AddComponent<NavSurface>();
        surface.AgentTypeId = 7;
        _stage.Step(2);                                 // it is built beside the game
        Assert.That(agent.IsOnMesh, Is.True);
        surface.Clear();
        _stage.Step();
        Assert.That(agent.IsOnMesh, Is.False);
    }

    [Test]
    public void It_takes_a_link()
    {
        // The lower ground begins at x = 22 with its top at -3, so a gap of 2 and a drop of 3 part
        // it from the floor. It is a child of the floor, so that one surface covers both.
        Solids.Box("low", new Vector3(32, -3.5f, 0), new Vector3(20, 1, 40)).Transform.SetParent(_root.Transform);
        NavAgent agent = Agent(new Vector3(12, 0, 0));
        // Links are placed between the edges of a built mesh, so this comes after Agent, which
        // builds it.
        _root.AddComponent<NavLinkPlacer>().Generate();
        agent.Destination = new Vector3(28, -3, 0);
        // Waiting first for the link and then for its end proves that the agent crossed by it and
        // did not just turn up below.
        _stage.Until(() => agent.IsOnLink, "no link taken");
        _stage.Until(() => !agent.IsOnLink, "never over it");
        _stage.Step(200);
        Assert.That(Vector3.Distance(agent.Transform.Position, new Vector3(28, -3, 0)), Is.LessThan(0.3f));
    }

    [Test]
    public void Two_pass_each_other()
    {
        NavMesh.AvoidanceSeconds = 0.5f;
        // Both walk the same line in opposite directions and would meet at 0, so they have to give
        // way to keep more than 0.5 between their centres.
        NavAgent a = Agent(new Vector3(-6, 0, 0), 5), b = Agent(new Vector3(6, 0, 0), 5);
        (a.Destination, b.Destination) = (new Vector3(6, 0, 0), new Vector3(-6, 0, 0));
        float nearest = float.MaxValue;
        // The way of 12 takes 2.4 s at speed 5; 200 frames, more than 6 s, leave time for the
        // detour and for braking.
        for (int i = 0; i < 200; i++)
        {
            _stage.Step();
            nearest = MathF.Min(nearest, Vector3.Distance(a.Transform.Position, b.Transform.Position));
        }
        Assert.That(nearest, Is.GreaterThan(0.5f));
        Assert.That(Vector3.Distance(a.Transform.Position, new Vector3(6, 0, 0)), Is.LessThan(0.5f));
        Assert.That(Vector3.Distance(b.Transform.Position, new Vector3(-6, 0, 0)), Is.LessThan(0.5f));
    }
}
