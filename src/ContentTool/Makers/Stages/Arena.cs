namespace Vandrix.ContentTool;

/// <summary>
/// Builds a stage from a recipe. Most lines stand twice, turned by half a circle, so that both teams meet the same ground.
/// </summary>
public sealed partial class Arena : Workshop
{
    private const float PieceSize = 40;
    private static readonly Func<Vector3, Skin> s_fixed = _ => default;
    private readonly Recipe _recipe;
    private readonly List<(Vector3 Place, float Yaw)> _starts = [];

    /// <summary>What heroes must be able to walk to.</summary>
    private readonly List<(RecipeLine Line, Vector3 Place)> _onGround = [];
    private Matrix4x4 _turn = Matrix4x4.Identity;

    /// <summary>In which the present line's thing lies.</summary>
    private (int X, int Z) _field;

    /// <summary>The present line's thing is only seen from afar.</summary>
    private bool _isFar;
    private bool _isBeyondBrink;

    /// <summary>How much larger the present line's thing is than on a stage.</summary>
    private float _scale = 1;

    /// <summary>Scenery, which is only looked at: a line stands once unless it says twin=1, and may tell a scale.</summary>
    /// <param name="isEvening">all lamps are lit</param>
    public Arena(Recipe recipe, IEnumerable<RecipeLine> lines, bool isEvening = false)
    {
        (_recipe, _isEvening) = (recipe, isEvening);
        foreach (RecipeLine line in lines)
        {
            bool hasTwin = line.Number("twin", 0) > 0;
            _scale = line.Number("scale", 1);
            Place(line, Matrix4x4.Identity);
            if (hasTwin) Place(line, Matrix4x4.CreateRotationY(MathF.PI));
        }
    }

    public Arena(Recipe recipe)
    {
        _recipe = recipe;
        IsLounge = recipe.Of("match").Number("lounge", 0) > 0;
        IsWorkshop = recipe.Of("match").Number("workshop", 0) > 0;
        _isEvening = recipe.Lines.Exists(static line => line is { Part: "sky", Style: "day" } && line.Number("evening", 0) > 0);
        foreach (RecipeLine line in recipe.Lines.Where(line => line.Part is not ("name" or "match" or "rails")))
        {
            bool hasTwin = line.Number("twin", IsLounge || IsWorkshop ? 0 : 1) > 0;
            if (IsWorkshop) _scale = line.Number("scale", 1);
            Place(line, Matrix4x4.Identity);
            if (hasTwin) Place(line, Matrix4x4.CreateRotationY(MathF.PI));
        }
        if (recipe.Lines.Find(static line => line.Part == "rails") is { } rails) AddRails(rails);
        foreach (var empty in Pieces.Where(static piece => piece.Value.Count == 0).ToArray()) Pieces.Remove(empty.Key);
        if (recipe.Mistakes.Count == 0 && !IsWorkshop) CheckWhole(recipe.Of("match"));
    }

    /// <summary>Players build the ground: only what lies around it is told.</summary>
    public bool IsWorkshop { get; }

    /// <summary>What is seen, in pieces that a camera may leave out, each with the number of its field.</summary>
    public SortedDictionary<(Surface Surface, int X, int Z), Model> Pieces { get; } = [];
    public Solids Solids { get; } = new();
    public List<Land> Lands { get; } = [];

    private bool IsTwin => _turn.M11 < 0;
    private Model Things => Piece(_isFar ? Surface.Far : _isBeyondBrink ? Surface.Village : Surface.Things);

    /// <summary>The colour of the team at whose end the present thing stands.</summary>
    private Paint TeamCloth => Paint.Parse(IsTwin ? Paint.RedTeam : Paint.BlueTeam).Tone(0.15f);

    /// <summary>Where the heroes of a team appear: 1 is blue, at the near end, and 2 is red.</summary>
    public (Vector3 Place, float Yaw)[] StartsOf(int group) => [.. _starts.Where(start => start.Place.Z < 0 == (group == 1))];

    private void Place(RecipeLine line, Matrix4x4 turn)
    {
        _turn = turn;
        _isFar = line.Number("far", 0) > 0;
        _isBeyondBrink = line.Part is "isle" or "house" or "boat";
        Enter(Vector3.Transform(Middle(line), turn));
        Make(line);
    }

    private void Enter(Vector3 place)
    {
        Vector3 field = place / (_isFar ? PieceSize * 3 : PieceSize);
        _field = ((int)MathF.Round(field.X), (int)MathF.Round(field.Z));
    }

    private Model Piece(Surface surface)
    {
        if (!Pieces.TryGetValue((surface, _field.X, _field.Z), out Model? piece))
            Pieces[(surface, _field.X, _field.Z)] = piece = new Model();
        return piece;
    }

    /// <summary>The same for a line and its twin, and in every build.</summary>
    private static Random ChanceOf(RecipeLine line) => new((int)Vector3.Dot(Middle(line), new Vector3(131, 0, 17)) + 5);

    /// <summary>"match lands=3 heroes=2" tells of a stage that is smaller than the usual one.</summary>
    private void CheckWhole(RecipeLine match)
    {
        int lands = (int)match.Number("lands", IsLounge ? 0 : 5), heroes = (int)match.Number("heroes", IsLounge ? 0 : 3);
        match.CheckAllAsked();
        if (Lands.Count != lands) match.Mistake($"{Lands.Count} lands instead of {lands}");
        foreach (int group in (ReadOnlySpan<int>)[1, 2])
            if (StartsOf(group).Length != heroes)
                match.Mistake($"team {group} has {StartsOf(group).Length} places to start from instead of {heroes}");
        if (IsLounge && Pops.Count == 0) match.Mistake("heroes can appear nowhere: a lounge needs a pop area");
        foreach ((RecipeLine line, Vector3 place) in _onGround.Where(spot => !Solids.Carries(spot.Place)))
            line.Mistake("at", "there is no ground at this place and height, so no way leads here");
    }

    private static Vector3 Middle(RecipeLine line)
    {
        if (line.Part == "lights") return line.Vector("from", default);
        float[] at = line.Numbers("at", 0, 0);
        return new Vector3(at[0], 0, at[1]);
    }

    /// <summary>Carries the space of a line's thing into the stage.</summary>
    private Matrix4x4 PlaceOf(RecipeLine line, float height) =>
        Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateRotationY(line.Number("turn", 0) * Degree)
        * Matrix4x4.CreateTranslation(Middle(line) with { Y = height }) * _turn;

    private Part At(RecipeLine line, float height, float crease = 40) => new(s_fixed) { Crease = crease, Place = PlaceOf(line, height) };

    /// <summary>A place where a hero of the line's side appears.</summary>
    private void StartPlace(RecipeLine line)
    {
        Vector3 place = PlaceOf(line, line.Number("top", 0)).Translation;
        _starts.Add((place, line.Number("turn", 0) + (IsTwin ? 180 : 0)));
        _onGround.Add((line, place));
    }

    /// <summary>A level ring, as wide as told along X and Z. Square: 2 is round, 9 nearly a box.</summary>
    private static Ring Flat(float y, float x, float z, Paint paint, float square = 9, float atX = 0, float atZ = 0) =>
        new(new(atX, y, atZ), new(x, 0, 0), new(0, 0, z), paint, square);

    /// <summary>A four-sided ring with its edges along the axes.</summary>
    private static Ring Box(Vector3 at, float x, float z, Paint paint) => new(at, new(x, 0, z), new(-x, 0, z), paint);

    /// <summary>An upright box that stops heroes and what they throw, by half widths and its height above the line's place.</summary>
    private void Block(RecipeLine line, Vector3 foot, float x, float z, float height)
    {
        var middle = Vector3.Transform(foot + new Vector3(0, height / 2, 0), PlaceOf(line, line.Number("top", 0)));
        Solids.Boxes.Add(new Solids.Box(middle, new Vector3(x * 2, height, z * 2) * _scale, line.Number("turn", 0)));
    }
}
