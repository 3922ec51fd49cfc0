/*
 * Reports null tests that miss a destroyed engine object because they bypass the == operator of
 * EngineObject. Initialize looks up that type once per compilation and passes it as root to a
 * handler for each kind of syntax. ConditionalAccess, Coalesce and Pattern find the tested
 * expression and leave the decision to Report, which asks IsEngineObject; Comparison looks at type
 * parameters and reports by itself. The handlers keep no state, which concurrent execution
 * requires.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Analyzers;

/// <summary>
/// A destroyed engine object equals null by <c>==</c> only. The tests that the language answers by itself do not see it,
/// so they are errors on engine objects, and so is <c>== null</c> on a type that hides what it holds.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedObjectAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_blindTest = new("VDX001", "Test does not see a destroyed object",
        "'{0}' does not see that a {1} was destroyed: compare it with == null or != null", "Life", DiagnosticSeverity.Error, true);

    private static readonly DiagnosticDescriptor s_hidden = new("VDX002", "Comparison does not see a destroyed object",
        "'{0} null' on the type parameter {1} does not see that an engine object was destroyed: constrain it to EngineObject",
        "Life",
        DiagnosticSeverity.Error,
        true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [s_blindTest, s_hidden];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // The engine itself tells a destroyed object from none where it must.
            if (start.Compilation.AssemblyName == "Engine") return;
            // If the compilation does not know that type there is nothing to look for, so no
            // handler is registered.
            if (start.Compilation.GetTypeByMetadataName("Engine.EngineObject") is not { } root) return;
            start.RegisterSyntaxNodeAction(c => ConditionalAccess(c, root), SyntaxKind.ConditionalAccessExpression);
            start.RegisterSyntaxNodeAction(c => Coalesce(c, root), SyntaxKind.CoalesceExpression, SyntaxKind.CoalesceAssignmentExpression);
            start.RegisterSyntaxNodeAction(c => Pattern(c, root), SyntaxKind.IsPatternExpression);
            start.RegisterSyntaxNodeAction(c => Comparison(c, root), SyntaxKind.EqualsExpression, SyntaxKind.NotEqualsExpression);
        });
    }

    /// <summary>
    /// The left side is what gets tested: in a?.b and a?[0] it is a, and both are reported as "?.".
    /// </summary>
    private static void ConditionalAccess(SyntaxNodeAnalysisContext context, INamedTypeSymbol root)
    {
        var node = (ConditionalAccessExpressionSyntax)context.Node;
        Report(context, root, node.Expression, node.OperatorToken.GetLocation(), "?.");
    }

    private static void Coalesce(SyntaxNodeAnalysisContext context, INamedTypeSymbol root)
    {
        if (context.Node is BinaryExpressionSyntax binary) Report(context, root, binary.Left, binary.OperatorToken.GetLocation(), "??");
        else if (context.Node is AssignmentExpressionSyntax assignment)
            Report(context, root, assignment.Left, assignment.OperatorToken.GetLocation(), "??=");
    }

    private static void Pattern(SyntaxNodeAnalysisContext context, INamedTypeSymbol root)
    {
        var node = (IsPatternExpressionSyntax)context.Node;
        // Strips one "not", so that "is not null" is judged like "is null".
        PatternSyntax pattern = node.Pattern is UnaryPatternSyntax not ? not.Pattern : node.Pattern;
        // Besides null this catches patterns in braces without a type, such as "is { }" or "is { }
        // hero", which include the language's own null check. "is Hero hero" names a type and
        // passes.
        bool isNullTest = pattern is ConstantPatternSyntax { Expression.RawKind: (int)SyntaxKind.NullLiteralExpression }
            || pattern is RecursivePatternSyntax { Type: null };
        if (isNullTest) Report(context, root, node.Expression, node.Pattern.GetLocation(), "is " + node.Pattern);
    }

    /// <summary>
    /// Reports t == null where T is constrained to an interface, unless another constraint makes T
    /// an engine object or the interface's namespace begins with System. A T without constraints
    /// passes.
    /// </summary>
    private static void Comparison(SyntaxNodeAnalysisContext context, INamedTypeSymbol root)
    {
        var node = (BinaryExpressionSyntax)context.Node;
        // The operand beside the null literal, on whichever side that stands; null if neither
        // operand is one.
        ExpressionSyntax? other = node.Right.IsKind(SyntaxKind.NullLiteralExpression) ? node.Left
            : node.Left.IsKind(SyntaxKind.NullLiteralExpression) ? node.Right : null;
        // An expression of an ordinary type stops here: on engine objects == null is the very test
        // that is wanted.
        if (other is null || context.SemanticModel.GetTypeInfo(other, context.CancellationToken).Type is not ITypeParameterSymbol parameter)
            return;
        // A parameter that is constrained to an interface or a component base can hold engine objects without their operator.
        foreach (ITypeSymbol constraint in parameter.ConstraintTypes)
            if (constraint.TypeKind == TypeKind.Interface
                && !IsEngineObject(parameter, root)
                && constraint.ContainingNamespace?.ToDisplayString().StartsWith("System") != true)
                context.ReportDiagnostic(
                    Diagnostic.Create(s_hidden, node.OperatorToken.GetLocation(), node.OperatorToken.Text, parameter.Name));
    }

    private static void Report(
        SyntaxNodeAnalysisContext context, INamedTypeSymbol root, ExpressionSyntax tested, Location location, string test)
    {
        // Null for an expression without a type of its own, such as a literal null; it is passed
        // over.
        ITypeSymbol? type = context.SemanticModel.GetTypeInfo(tested, context.CancellationToken).Type;
        if (type is not null && IsEngineObject(type, root))
            context.ReportDiagnostic(Diagnostic.Create(s_blindTest, location, test, type.Name));
    }

    private static bool IsEngineObject(ITypeSymbol type, INamedTypeSymbol root)
    {
        // A type parameter counts if one of its constraints does, also through another parameter:
        // T : U with U : EngineObject gives true.
        if (type is ITypeParameterSymbol parameter)
        {
            foreach (ITypeSymbol constraint in parameter.ConstraintTypes)
                if (IsEngineObject(constraint, root)) return true;
            return false;
        }
        // Starts at the type itself, so EngineObject counts as well as what derives from it. An
        // interface has no base type and gives false.
        for (ITypeSymbol? t = type; t is not null; t = t.BaseType)
            if (SymbolEqualityComparer.Default.Equals(t, root)) return true;
        return false;
    }
}
