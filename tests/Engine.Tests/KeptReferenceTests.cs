using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Pimm.Analyzers;

namespace Pimm.Engine.Tests;

public class KeptReferenceTests
{
    private static readonly MetadataReference[] References = [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!)
        .Split(Path.PathSeparator).Select(path => MetadataReference.CreateFromFile(path))];

    [Theory]
    [InlineData("_ = mKept == null", true)]
    [InlineData("_ = null != mKept", true)]
    [InlineData("_ = mKept is null", true)]
    [InlineData("_ = mKept is not null", true)]
    [InlineData("_ = mKept is { } kept", true)]
    [InlineData("_ = mKept is { Enabled: true }", true)]
    [InlineData("_ = mKept is Component", true)]
    [InlineData("_ = mKept switch { null => 1, _ => 2 }", true)]
    [InlineData("_ = mKept switch { Other => 1, _ => 2 }", false)]
    [InlineData("_ = mKept?.Enabled", true)]
    [InlineData("_ = mKept ?? local", true)]
    [InlineData("mKept ??= local", true)]
    [InlineData("_ = Object.Parent is null", true)]
    [InlineData("_ = other.mKept!.Object == null", true)]
    [InlineData("_ = mKept.Exists()", false)]
    [InlineData("_ = mKept == local", false)]
    [InlineData("_ = mKept is Other found", false)]
    [InlineData("_ = mText is null", false)]
    [InlineData("_ = local is null || local?.Enabled == true", false)]
    public async Task Null_tests_on_kept_references_are_errors(string statement, bool isError)
    {
        var code = $$"""
            using Pimm.Engine;
            class Other : Component
            {
                public Component? mKept;
                string? mText;
                void Test(Component? local, Other other) { {{statement}}; }
            }
            """;
        var compilation = CSharpCompilation.Create(
            "Test",
            [CSharpSyntaxTree.ParseText(code)],
            References,
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        Assert.DoesNotContain(compilation.GetDiagnostics(), fault => fault.Severity == DiagnosticSeverity.Error);

        var found = await compilation.WithAnalyzers([new KeptReferenceAnalyzer()]).GetAnalyzerDiagnosticsAsync();

        Assert.Equal(isError ? ["PIMM001"] : [], found.Select(fault => fault.Id));
    }
}
