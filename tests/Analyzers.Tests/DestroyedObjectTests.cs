using System.Collections.Immutable;
using Analyzers;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analyzers.Tests;

public sealed class DestroyedObjectTests
{
    private const string Frame = """
        namespace Engine
        {
            public class EngineObject { public int Id; }
            public interface IReady { }
        }
        class Thing : Engine.EngineObject { }
        class Plain { public int Id; }
        class C
        {
            void M<T, U>(Thing thing, Plain plain, T any, U ready) where T : Engine.EngineObject where U : class, Engine.IReady
            {
                LINE
            }
        }
        """;

    [TestCase("var x = thing?.Id;", "VDX001")]
    [TestCase("var x = thing ?? new Thing();", "VDX001")]
    [TestCase("thing ??= new Thing();", "VDX001")]
    [TestCase("var x = thing is null;", "VDX001")]
    [TestCase("var x = thing is not null;", "VDX001")]
    [TestCase("var x = thing is { };", "VDX001")]
    [TestCase("var x = any is null;", "VDX001")]
    [TestCase("var x = ready == null;", "VDX002")]
    [TestCase("var x = thing == null || any != null;", "")]
    [TestCase("var x = plain?.Id ?? (plain is null ? 1 : 2);", "")]
    public async Task Only_tests_that_do_not_see_a_destroyed_object_are_reported(string line, string expected)
    {
        CSharpCompilation compilation = CSharpCompilation.Create("game", [CSharpSyntaxTree.ParseText(Frame.Replace("LINE", line))],
            [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)], new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
        Assert.That(compilation.GetDiagnostics().Where(static d => d.Severity == DiagnosticSeverity.Error), Is.Empty);
        ImmutableArray<Diagnostic> found = await compilation.WithAnalyzers([new DestroyedObjectAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        Assert.That(string.Join(" ", found.Select(static d => d.Id)), Is.EqualTo(expected));
    }
}
