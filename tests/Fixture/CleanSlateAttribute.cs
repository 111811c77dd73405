using System.Reflection;
using Xunit.Sdk;

namespace Strikora.Tests;

/// <summary>After every test: empties the engine for the next one, and fails the test if it logged an unexpected error.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class CleanSlateAttribute : BeforeAfterTestAttribute
{
    /// <summary>Painting kits and faces in full would take most of the tests' time, and nobody sees them.</summary>
    public override void Before(MethodInfo methodUnderTest) => Pictures.MostTextureSize = 64;

    public override void After(MethodInfo methodUnderTest)
    {
        GameDriver.ResetEngine();
        string[] errors = LoggedErrors.TakeUnexpected();
        Assert.True(errors.Length == 0, "Logged without LoggedErrors.Expect:\n" + string.Join('\n', errors));
    }
}
