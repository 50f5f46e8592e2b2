using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Pimm.Analyzers;

/// <summary>
/// Finds null tests on fields and properties that hold scene objects or components. A destroyed one passes such a test,
/// and requests then go to a dead screen or room. Parameters and locals are free: they come from the same call.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class KeptReferenceAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "PIMM001",
        "Ask a kept reference with Exists()",
        "{0} may hold a destroyed object, which passes a null test: ask {0}.Exists()",
        "Lifetime",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.GetTypeByMetadataName("Pimm.Engine.EngineObject") is { } engineObject)
            {
                start.RegisterOperationAction(
                    operation => Check(operation, engineObject),
                    OperationKind.Binary,
                    OperationKind.IsPattern,
                    OperationKind.IsType,
                    OperationKind.SwitchExpression,
                    OperationKind.ConditionalAccess,
                    OperationKind.Coalesce,
                    OperationKind.CoalesceAssignment);
            }
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        if (TestedValue(context.Operation) is { } value && IsKept(Bare(value), engineObject))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), value.Syntax));
        }
    }

    /// <summary>What the operation tests for null, if that is what it does.</summary>
    private static IOperation? TestedValue(IOperation operation) => operation switch
    {
        IBinaryOperation { OperatorKind: BinaryOperatorKind.Equals or BinaryOperatorKind.NotEquals } comparison =>
            IsNull(comparison.RightOperand) ? comparison.LeftOperand
            : IsNull(comparison.LeftOperand) ? comparison.RightOperand
            : null,
        IIsPatternOperation test when IsNullTest(test.Pattern) => test.Value,
        IIsTypeOperation test when SymbolEqualityComparer.Default.Equals(test.ValueOperand.Type, test.TypeOperand) => test.ValueOperand,
        ISwitchExpressionOperation choice when choice.Arms.Any(arm => IsNullTest(arm.Pattern)) => choice.Value,
        IConditionalAccessOperation access => access.Operation,
        ICoalesceOperation coalesce => coalesce.Value,
        ICoalesceAssignmentOperation assignment => assignment.Target,
        _ => null,
    };

    private static bool IsNull(IOperation operation) => Bare(operation).ConstantValue is { HasValue: true, Value: null };

    /// <summary>True also for "is { }" and its like, false where the pattern asks for a narrower type.</summary>
    private static bool IsNullTest(IPatternOperation pattern) => pattern switch
    {
        INegatedPatternOperation not => IsNullTest(not.Pattern),
        IBinaryPatternOperation both => IsNullTest(both.LeftPattern) || IsNullTest(both.RightPattern),
        IConstantPatternOperation constant => IsNull(constant.Value),
        IRecursivePatternOperation or IDeclarationPatternOperation =>
            SymbolEqualityComparer.Default.Equals(pattern.InputType, pattern.NarrowedType),
        _ => false,
    };

    private static bool IsKept(IOperation value, INamedTypeSymbol engineObject)
    {
        if (value is not (IFieldReferenceOperation or IPropertyReferenceOperation { Arguments.IsEmpty: true }))
        {
            return false;
        }

        for (var type = Bound(value.Type); type is not null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, engineObject))
            {
                return true;
            }
        }

        return false;
    }

    private static ITypeSymbol? Bound(ITypeSymbol? type) =>
        type is ITypeParameterSymbol parameter ? parameter.ConstraintTypes.FirstOrDefault() : type;

    private static IOperation Bare(IOperation operation)
    {
        while (operation is IConversionOperation conversion)
        {
            operation = conversion.Operand;
        }

        return operation;
    }
}
