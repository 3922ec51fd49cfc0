/*
 * Runs the protocol generator in memory on small schema texts and looks at its diagnostics and its
 * code. Run builds a driver over an empty compilation, SchemaText plays the additional file, and
 * CodeOf picks one generated source by the end of its path. The tests cover mistakes within one
 * schema, rules that span a channel, and how little is made anew after an edit.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Protocol.Tests;

/// <summary>What the generator makes of schema files, and of mistakes in them.</summary>
public class GeneratorTests
{
    /// <summary>
    /// The path matters as much as the text: diagnostics report it, and schema/shared.proto becomes
    /// schema.shared.g.cs.
    /// </summary>
    private sealed class SchemaText(string path, string text) : AdditionalText
    {
        public override string Path => path;
        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }

    /// <summary>
    /// A correct second schema. The cases below refer to its Side, and its Point shows that code is
    /// still made beside a faulty neighbour.
    /// </summary>
    private static readonly SchemaText Shared = new("schema/shared.proto",
        "syntax = \"proto2\";\npackage shared;\nmessage Point { optional float x = 1; }\nenum Side { LEFT = 1; RIGHT = 2; }\n");

    /// <summary>
    /// Step tracking has to be on, or the run result would have no TrackedOutputSteps for the last
    /// test to read.
    /// </summary>
    private static GeneratorDriver Run(params AdditionalText[] files) =>
        CSharpGeneratorDriver.Create([new Generator.ProtocolGenerator().AsSourceGenerator()], files,
            driverOptions: new(default, trackIncrementalGeneratorSteps: true))
            .RunGenerators(CSharpCompilation.Create("schema"));

    /// <summary>
    /// Single throws when no generated path or more than one ends with the name.
    /// </summary>
    private static string CodeOf(GeneratorDriver driver, string name) =>
        driver.GetRunResult().GeneratedTrees.Single(tree => tree.FilePath.EndsWith(name)).ToString();

    /// <summary>
    /// Each case gives the schema text, the expected line and a part of the message. Two lines are
    /// put in front of the text, so its first line counts as 3 and a second field on its third line
    /// as 5. A statement without its semicolon is reported where it begins, not where the reader
    /// gives up. The number 536870912 is 2^29, one more than the highest field number of protobuf.
    /// </summary>
    [TestCase("message A { optional Nowhere x = 1; }", 3, "Nowhere")]
    [TestCase("message A {\n  optional int32 x = 1;\n  optional int32 y = 1;\n}", 5, "number 1 of y belongs to x")]
    [TestCase("message A {\n  optional int32 x = 1;\n  optional int32 x = 2;\n}", 5, "x is declared twice")]
    [TestCase("message A {\n  optional int32 x = one;\n}", 4, "one is no field number")]
    [TestCase("message A { optional int32 x = 536870912; }", 3, "536870912 is no field number")]
    [TestCase("message A {\n  int32 x = 1;\n}", 4, "cannot read \"int32 x = 1\"")]
    [TestCase("message A {\n  optional int32 x = 1\n}", 4, "cannot read")]
    [TestCase("message A { optional int32 x = 1 [packed = true]; }", 3, "cannot read")]
    [TestCase("message A { optional int32 x = 1 [default = many]; }", 3, "many can be no default")]
    [TestCase("message A { optional shared.Side x = 1 [default = UP]; }", 3, "UP can be no default")]
    [TestCase("message A { optional int32 class = 1; }", 3, "class can be no name")]
    [TestCase("enum E { ONE = 1; TWO = 1; }", 3, "TWO or its value 1 is declared twice")]
    [TestCase("enum E { }", 3, "E has no member")]
    [TestCase("enum E { ONE = 1; }\nmessage E { }", 4, "declared twice")]
    [TestCase("message A {\n  message B { }", 3, "A has no closing brace")]
    [TestCase("}", 3, "closing brace")]
    [TestCase("service S {\n  rpc Get = 1;\n}", 3, "cannot read \"service S\"")]
    [TestCase("extend A { }\n$%&", 4, "cannot read")]
    public void A_mistake_is_an_error_at_its_line_and_the_rest_is_still_made(string text, int line, string error)
    {
        GeneratorDriver driver = Run(Shared, new SchemaText("schema/game.proto", "syntax = \"proto2\";\npackage game;\n" + text));
        var mistakes = driver.GetRunResult().Diagnostics;

        // Roslyn catches what a generator throws and keeps it in the result, so a crash has to be
        // looked for.
        Assert.That(driver.GetRunResult().Results[0].Exception, Is.Null);
        // One matching error is enough, and further ones may stand beside it. Roslyn counts lines
        // from 0, hence the + 1.
        Assert.That(mistakes, Has.Some.Matches<Diagnostic>(mistake => mistake.Severity == DiagnosticSeverity.Error && mistake.GetMessage().Contains(error)
            && mistake.Location.GetLineSpan() is var place
                && (place.Path, place.StartLinePosition.Line + 1) == ("schema/game.proto", line)));
        Assert.That(CodeOf(driver, "schema.shared.g.cs"), Does.Contain("class Point"));
    }

    [Test]
    public void Ids_and_answers_are_checked_across_the_channel()
    {
        GeneratorDriver driver = Run(new SchemaText("game.proto", """
            package packet;
            message ReqA { }
            message ResA { }
            message Rpc {
              optional ReqA reqA = 101;
              optional ResA resA = 103;
              optional ReqA again = 105;
            }
            """));
        // The comparison ignores the order but allows no further diagnostic, so the missing syntax
        // line has to be accepted too.
        Assert.That(driver.GetRunResult().Diagnostics.Select(mistake => (mistake.Location.GetLineSpan().StartLinePosition.Line + 1, mistake.GetMessage())),
            Is.EquivalentTo([(6, "the id of packet.ResA has to be 102, one more than its request's"),
                (7, "ReqA travels already as reqA of packet.Rpc")]));
    }

    [Test]
    public void A_change_in_one_file_leaves_the_code_of_the_others_alone()
    {
        var before = new SchemaText("schema/game.proto", "package game;\nmessage A { optional shared.Point at = 1; }");
        var after = new SchemaText("schema/game.proto", "package game;\nmessage A { optional shared.Point to = 1; }");
        // ReplaceAdditionalText finds the old text by its object, so it must be the very one given
        // to Run. Drivers are immutable, so the calls are chained on what each returns. The second
        // run also gets a new compilation, which must not cause new code by itself.
        GeneratorDriver driver = Run(Shared, before).ReplaceAdditionalText(before, after).RunGenerators(CSharpCompilation.Create("schema"));

        Assert.That(CodeOf(driver, "schema.game.g.cs"), Does.Contain(" to "));
        // Flattens the outputs of the tracked steps to the reasons the driver gives for them. Just
        // the source of game.proto may be Modified; that of shared.proto has to come out as it
        // was.
        var made = driver.GetRunResult().Results[0].TrackedOutputSteps.SelectMany(step => step.Value)
            .SelectMany(step => step.Outputs)
            .Select(output => output.Reason)
            .ToList();
        Assert.That(made.Count(reason => reason is IncrementalStepRunReason.Modified), Is.EqualTo(1), string.Join(' ', made));
    }
}
